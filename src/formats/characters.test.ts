/*
 * Checks the character helpers with text beyond ASCII, such as Korean, Vietnamese and emoji.
 */
import { expect, test } from "vitest";
import { firstChar, hasLetter, stripSpecialChars } from "./characters";

test("stripping takes punctuation and nothing else", () => {
  expect(stripSpecialChars("+82 (10) 1234-5678")).toBe("82 10 12345678");
  expect(stripSpecialChars("`~!@#$%^&*()_|+-=?;:'\",.<>{}[]\\/09AZaz đ한₩")).toBe("09AZaz đ한₩");
});

test("letters of every script count, digits and blanks do not", () => {
  expect(["010 한", "đ", "010-1", " "].map(hasLetter)).toEqual([true, true, false, false]);
});

test("the first character is never half an emoji", () => {
  // The emoji takes two UTF-16 units, so `text[0]` would return half of it.
  expect(["🌍 club", "Anna", ""].map(firstChar)).toEqual(["🌍", "A", ""]);
});
