import { getUserDisplayName } from "@/database/records/personNames";
import type { User } from "@/database/records/User";
import type { MarkedRange } from "@/kit/text/drawSpans";

const literally = (text: string) => text.replace(/[\\^$.*+?()[\]{}|/]/g, "\\$&");

const findAll = (text: string, pattern: RegExp) =>
  Array.from(text.matchAll(pattern), (found) => ({ start: found.index, end: found.index + found[0].length }));

/** Does not build a regular expression from the name, because a very long one would throw. */
function findToken(text: string, token: string) {
  const ranges = [];
  for (let start = text.indexOf(token); start >= 0; start = text.indexOf(token, start + token.length)) {
    const end = start + token.length;
    if (!/^[\p{L}\p{N}]/u.test(text.slice(end, end + 2))) ranges.push({ start, end });
  }
  return ranges;
}

function findMentions(text: string, mentioned: readonly User[]): MarkedRange[] {
  const ranges = mentioned.flatMap((user) =>
    [...new Set([user.name, getUserDisplayName(user)])]
      .flatMap((name) => (name ? findToken(text, `@${name}`) : []))
      .map((range): MarkedRange => ({ ...range, kind: "mention", userId: user.id })),
  );
  // Of two overlapping ranges only the first is drawn, so "@Kim Minsu" must come before "@Kim".
  return ranges.sort((one, other) => one.start - other.start || other.end - one.end);
}

const findHits = (text: string, searchKey: string): MarkedRange[] =>
  searchKey ? findAll(text, new RegExp(literally(searchKey), "giu")).map((range) => ({ ...range, kind: "hit" })) : [];

/** The ranges to highlight in a typed text: the people whom it really mentions, and the search hits. */
export const findMarkedRanges = (text: string, mentioned: readonly User[], searchKey: string): MarkedRange[] => [
  ...findMentions(text, mentioned),
  ...findHits(text, searchKey.trim()),
];
