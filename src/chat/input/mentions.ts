/** In the text, a mention is a token that consists of "@", the user's name and a space. */
import type { GroupMember } from "@/database/records/GroupMember";
import { getMemberDisplayName } from "@/database/records/personNames";
import { includesNormalized } from "@/formats/searchText";

export interface Mention {
  memberId: string;
  name: string;
}

export interface TextAndCaret {
  text: string;
  caret: number;
}

export const toMention = ({ member_id, user }: GroupMember): Mention => ({
  memberId: member_id,
  name: user?.name ?? "",
});

/** A token may also end with a line break or the end of the text, since texts are trimmed when they are sent. */
function findTokens(text: string, { name }: Mention): { start: number; end: number }[] {
  const written = `@${name}`;
  const tokens = [];
  for (let start = text.indexOf(written); start >= 0; start = text.indexOf(written, start + 1)) {
    const nameEnd = start + written.length;
    const next = text.charAt(nameEnd);
    if (next.trim() === "") tokens.push({ start, end: next === " " ? nameEnd + 1 : nameEnd });
  }
  return tokens;
}

export const getMentionedIds = (text: string, mentioned: readonly Mention[]): string[] => [
  ...new Set(mentioned.filter((mention) => findTokens(text, mention).length > 0).map(({ memberId }) => memberId)),
];

const findQueryStart = ({ text, caret }: TextAndCaret) => text.slice(0, caret).lastIndexOf("@");

export function findCandidates(
  field: TextAndCaret,
  mentioned: readonly Mention[],
  members: readonly GroupMember[],
): GroupMember[] {
  const { text, caret } = field;
  const start = findQueryStart(field);
  const query = text.slice(start + 1, caret);
  if (start < 0 || /^\s|\n/.test(query)) return [];
  const isFinished = mentioned.some((mention) => findTokens(text, mention).some((token) => token.start === start));
  if (isFinished) return [];

  const mentionedIds = getMentionedIds(text, mentioned);
  return members.filter(
    (member) =>
      member.user?.name &&
      !mentionedIds.includes(member.member_id) &&
      // The list shows a person's own name, so the search finds that as well as the nickname.
      (query === "" ||
        [member.user.name, getMemberDisplayName(member)].some((name) => includesNormalized(name, query))),
  );
}

export function insertMention(field: TextAndCaret, { name }: Mention): TextAndCaret {
  const before = `${field.text.slice(0, findQueryStart(field))}@${name} `;
  return { text: before + field.text.slice(field.caret), caret: before.length };
}

/** A deletion that touches a token deletes all of it. Every other change is returned as it is. */
export function widenDeletion(former: string, field: TextAndCaret, mentioned: readonly Mention[]): TextAndCaret {
  const start = field.caret;
  const end = start + former.length - field.text.length;
  if (end <= start || former.slice(0, start) + former.slice(end) !== field.text) return field;

  const touched = mentioned
    .flatMap((mention) => findTokens(former, mention))
    .filter((token) => token.start < end && token.end > start);
  if (touched.length === 0) return field;
  const caret = Math.min(start, ...touched.map((token) => token.start));
  return { text: former.slice(0, caret) + former.slice(Math.max(end, ...touched.map((token) => token.end))), caret };
}
