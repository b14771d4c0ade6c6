/**
 * In a stored comment, a mention is "@" and a member's id; in the editor, it is "@" and a name. Two members may have
 * the same name, so the editor remembers the position of each mention.
 */
import type { Mention, TextAndCaret } from "@/chat";

interface PlacedMention extends Mention {
  /** The position of the "@". */
  start: number;
}

export interface CommentText {
  text: string;
  /** Sorted by position. */
  mentions: readonly PlacedMention[];
}

export const EMPTY_TEXT: CommentText = { text: "", mentions: [] };

const STORED_MENTION = /@([^\s@]+)(?!\S)/g;

export const endOf = ({ start, name }: PlacedMention): number => start + 1 + name.length;

export const addressedTo = (mention: Mention): CommentText => ({
  text: `@${mention.name} `,
  mentions: [{ ...mention, start: 0 }],
});

/** Applies a change of the text: moves the mentions after it, and removes those that it touches. */
export function rewrite(former: CommentText, { text, caret }: TextAndCaret, added?: Mention): CommentText {
  const shorter = Math.min(former.text.length, text.length);
  // The caret is at the end of the change, which shows which one of two equal mentions was deleted.
  let tail = 0;
  while (tail < Math.min(shorter, text.length - caret) && former.text.at(-1 - tail) === text.at(-1 - tail)) tail++;
  let head = 0;
  while (head < shorter - tail && former.text[head] === text[head]) head++;

  const mentions = former.mentions.flatMap((mention) => {
    if (endOf(mention) <= head) return mention;
    if (mention.start < former.text.length - tail) return [];
    return { ...mention, start: mention.start + text.length - former.text.length };
  });
  if (!added) return { text, mentions };
  const start = caret - `@${added.name} `.length;
  const others = mentions.filter((mention) => mention.start !== start);
  return { text, mentions: [...others, { ...added, start }].sort((one, other) => one.start - other.start) };
}

/** Ids without a name are kept. */
export function replaceMentionIdsByNames(
  stored: string,
  taggedIds: readonly string[],
  nameOf: (memberId: string) => string | undefined,
): CommentText {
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
export function replaceMentionNamesByIds({ text, mentions }: CommentText) {
  const whole = mentions.filter((mention) => text.charAt(endOf(mention)).trim() === "");
  const stored = whole.reduceRight(
    (written, mention) => `${written.slice(0, mention.start)}@${mention.memberId}${written.slice(endOf(mention))}`,
    text,
  );
  return { content: { content: stored.trim() }, tag_user_ids: [...new Set(whole.map(({ memberId }) => memberId))] };
}
