/*
 * Checks `typeIntoLine` by its titles: filling the last line appends an empty one, and clearing a
 * line drops an empty line directly after it.
 */
import { expect, test } from "vitest";
import { typeIntoLine } from "./checkLines";

test.each<[string[], number, string, string[]]>([
  [[""], 0, "a", ["a", ""]],
  [["a", ""], 0, "ab", ["ab", ""]],
  [["a", ""], 0, "", [""]],
  [["a", "b", ""], 0, "", ["", "b", ""]],
])("%j with line %i typed as %j is %j", (before, index, text, after) => {
  const lines = before.map((title, at) => ({ key: String(at), title }));
  expect(typeIntoLine(lines, index, text).map(({ title }) => title)).toEqual(after);
});
