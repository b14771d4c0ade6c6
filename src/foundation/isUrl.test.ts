/*
 * An address needs a scheme, "://" and then a character that is not white space, but may stand
 * anywhere in the text.
 */
import { expect, test } from "vitest";
import { isUrl } from "./isUrl";

test.each([
  ["see https://quillet.example for more", true],
  ["ftp://a", true],
  ["http:// a", false],
  ["www.quillet.example", false],
  [undefined, false],
])("%j holds an address: %s", (text, expected) => {
  expect(isUrl(text)).toBe(expected);
});
