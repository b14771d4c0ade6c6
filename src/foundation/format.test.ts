/*
 * Each row gives a text, its values and the expected result. Only one digit belongs to a
 * placeholder, so "%s10" is position 1 followed by a literal "0".
 */
import { expect, test } from "vitest";
import { format } from "./format";

// A numbered placeholder does not advance the counter: in the second row "%s2" gives "b", and the
// last "%s" takes "b" again.
test.each([
  ["%s%s", [1, 0], "10"],
  ["%s %s2 %s", ["a", "b"], "a b b"],
  ["%s3 %s", ["a", "b", "c"], "c a"],
  ["%s10", ["a"], "a0"],
  ["%S 100%", ["a"], "%S 100%"],
  ["%s and %s", ["%s", "$& $1"], "%s and $& $1"],
  ["[%s|%s|%s0|%s+|%s9]", [undefined, null], "[||||]"],
])("%j with %j gives %j", (text, values, expected) => {
  expect(format(text, ...values)).toBe(expected);
});
