/**
 * Mentions in a text that is being written. A mention is "@", the user's name and a space. Two members may have the
 * same name, or one name may begin with another, so the position of each mention is remembered.
 */
import type { GroupMember } from "@/database/records/GroupMember";
import { getMemberDisplayName } from "@/database/records/personNames";
import { includesNormalized } from "@/formats/searchText";

export interface Mention {
  memberId: string;
  name: string;
}

export interface PlacedMention extends Mention {
  /** The position of the "@". */
  start: number;
}

export interface MentioningText {
  text: string;
  /** Sorted by position. */
  mentions: readonly PlacedMention[];
}

export interface TextAndCaret {
  text: string;
  caret: number;
}

export const toMention = ({ member_id, user }: GroupMember): Mention => ({
  memberId: member_id,
  name: user?.name ?? "",
});

export const endOf = ({ start, name }: PlacedMention): number => start + 1 + name.length;

/**
 * Leaves out mentions with letters directly after the name. A line break or the end of the text may follow it, since
 * texts are trimmed when they are sent.
 */
export const findWholeMentions = ({ text, mentions }: MentioningText): PlacedMention[] =>
  mentions.filter(
    (mention) => text.startsWith(`@${mention.name}`, mention.start) && text.charAt(endOf(mention)).trim() === "",
  );

/** Finds the mentions by their names, for a text that was stored without positions. */
export function placeMentions(text: string, mentioned: readonly Mention[]): PlacedMention[] {
  const placed: PlacedMention[] = [];
  const countOf = ({ memberId }: Mention) => placed.filter((each) => each.memberId === memberId).length;
  for (const { index: start } of text.matchAll(/@/g)) {
    const [mention] = findWholeMentions({ text, mentions: mentioned.map((each) => ({ ...each, start })) }).sort(
      (one, other) => other.name.length - one.name.length || countOf(one) - countOf(other),
    );
    if (mention) placed.push(mention);
  }
  return placed;
}

export const getMentionedIds = (written: MentioningText): string[] => [
  ...new Set(findWholeMentions(written).map(({ memberId }) => memberId)),
];

/** Applies a change of the text: moves the mentions after it, and removes those that it touches. */
export function rewrite(former: MentioningText, { text, caret }: TextAndCaret, added?: Mention): MentioningText {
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

/** Joins two texts by a line break, unless one of them is empty. */
export function joinTexts(first: MentioningText, second: MentioningText): MentioningText {
  if (!first.text || !second.text) return first.text ? first : second;
  const growth = first.text.length + 1;
  const moved = second.mentions.map((mention) => ({ ...mention, start: mention.start + growth }));
  return { text: `${first.text}\n${second.text}`, mentions: [...first.mentions, ...moved] };
}

const findQueryStart = ({ text, caret }: TextAndCaret) => text.slice(0, caret).lastIndexOf("@");

/** Returns the members that match the text between the last "@" and the caret, without those already mentioned. */
export function findCandidates(
  field: TextAndCaret,
  mentions: readonly PlacedMention[],
  members: readonly GroupMember[],
): GroupMember[] {
  const { text, caret } = field;
  const start = findQueryStart(field);
  const query = text.slice(start + 1, caret);
  if (start < 0 || /^\s|\n/.test(query)) return [];

  const whole = findWholeMentions({ text, mentions });
  if (whole.some((mention) => mention.start === start)) return [];
  return members.filter(
    (member) =>
      member.user?.name &&
      !whole.some(({ memberId }) => memberId === member.member_id) &&
      // The list shows a person's own name, so the search finds that as well as the nickname.
      (query === "" ||
        [member.user.name, getMemberDisplayName(member)].some((name) => includesNormalized(name, query))),
  );
}

export function insertMention(field: TextAndCaret, { name }: Mention): TextAndCaret {
  const before = `${field.text.slice(0, findQueryStart(field))}@${name} `;
  return { text: before + field.text.slice(field.caret), caret: before.length };
}

/** A deletion that touches a mention deletes all of it. Every other change is returned as it is. */
export function widenDeletion(former: MentioningText, field: TextAndCaret): TextAndCaret {
  const { text } = former;
  const start = field.caret;
  const end = start + text.length - field.text.length;
  if (end <= start || text.slice(0, start) + text.slice(end) !== field.text) return field;

  const touched = findWholeMentions(former)
    .map((mention) => ({ start: mention.start, end: endOf(mention) + (text.charAt(endOf(mention)) === " " ? 1 : 0) }))
    .filter((token) => token.start < end && token.end > start);
  if (touched.length === 0) return field;
  const caret = Math.min(start, ...touched.map((token) => token.start));
  return { text: text.slice(0, caret) + text.slice(Math.max(end, ...touched.map((token) => token.end))), caret };
}
