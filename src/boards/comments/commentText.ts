/**
 * In a stored comment, a mention is "@" and a member's id; in the editor, it is "@" and a name. Two members may have
 * the same name, so the editor remembers the position of each mention.
 */
import { endOf, findWholeMentions, type Mention, type MentioningText, type PlacedMention } from "@/chat";

export const EMPTY_TEXT: MentioningText = { text: "", mentions: [] };

const STORED_MENTION = /@([^\s@]+)(?!\S)/g;

/** Puts a mention in front of the text. It replaces that of an earlier reply to which nothing was added. */
export function addressedTo(mention: Mention, written = EMPTY_TEXT): MentioningText {
  const [first] = written.mentions;
  const isMereAddress = first && written.text === `@${first.name} `;
  const { text, mentions } = isMereAddress ? EMPTY_TEXT : written;
  const address = `@${mention.name} `;
  const moved = mentions.map((each) => ({ ...each, start: each.start + address.length }));
  return { text: address + text, mentions: [{ ...mention, start: 0 }, ...moved] };
}

/** Ids without a name are kept. */
export function replaceMentionIdsByNames(
  stored: string,
  taggedIds: readonly string[],
  nameOf: (memberId: string) => string | undefined,
): MentioningText {
  const mentions: PlacedMention[] = [];
  let growth = 0;
  const text = stored.replace(STORED_MENTION, (token, memberId: string, place: number) => {
    if (!taggedIds.includes(memberId)) return token;
    const name = nameOf(memberId) || memberId;
    mentions.push({ memberId, name, start: place + growth });
    growth += name.length - memberId.length;
    return `@${name}`;
  });
  return { text, mentions };
}

/** Returns the fields for the request. If letters were added directly after a name, it is no longer a mention. */
export function replaceMentionNamesByIds(written: MentioningText) {
  const whole = findWholeMentions(written);
  const stored = whole.reduceRight(
    (text, mention) => `${text.slice(0, mention.start)}@${mention.memberId}${text.slice(endOf(mention))}`,
    written.text,
  );
  return { content: { content: stored.trim() }, tag_user_ids: [...new Set(whole.map(({ memberId }) => memberId))] };
}
