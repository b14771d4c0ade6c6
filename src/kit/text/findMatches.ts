import { MarkupMatch, type TextMatcher } from "./MarkupMatch";

/** Replaces every character of a span that is already taken. No matcher can match it. */
const CLAIMED = "\uFFFC";

function hideClaimed(text: string, claimed: readonly MarkupMatch[]): string {
  let hidden = "";
  for (const { start, end } of claimed) hidden += text.slice(hidden.length, start) + CLAIMED.repeat(end - start);
  return hidden + text.slice(hidden.length);
}

const byStart = (one: MarkupMatch, other: MarkupMatch) => one.start - other.start;

/**
 * Runs the matchers in order, each on the parts of the text that earlier ones have not matched. A match that encloses
 * earlier ones replaces them, with their original text. The result is in text order and has no overlaps.
 */
export function findMatches(text: string, matchers: readonly TextMatcher[], given: readonly MarkupMatch[] = []) {
  let claimed = given.toSorted(byStart);
  let working = hideClaimed(text, claimed);
  for (const matcher of matchers) {
    if (working.search(matcher.pattern) < 0) continue;
    const pattern = new RegExp(matcher.pattern, `${matcher.pattern.flags.replace(/[dg]/g, "")}dg`);
    for (const found of working.matchAll(pattern)) {
      const groups = Array.from(found.indices ?? [], (range) => (range ? text.slice(...range) : ""));
      const match = new MarkupMatch(matcher, found.index, groups);
      const outside = claimed.filter(({ start, end }) => start < match.start || end > match.end);
      const cutsAnother = outside.some(({ start, end }) => start < match.end && end > match.start);
      if (found[0] && !cutsAnother) claimed = [...outside, match];
    }
    working = hideClaimed(text, claimed.sort(byStart));
  }
  return claimed;
}
