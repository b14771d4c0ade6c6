/*
 * Checks the search form of texts and the matching built on it.
 */
import { expect, test } from "vitest";
import { includesNormalized, normalizeForSearch } from "./searchText";

test.each([
  ["  Đà Nẵng ", "da nang"],
  ["안녕하세요", "안녕하세요"],
  ["서울 Cafe\u0301", "서울 caf\u00e9"],
  ["がっこう", "がっこう"],
  [undefined, undefined],
])("%s is searched as %s", (text, expected) => {
  expect(normalizeForSearch(text)).toBe(expected);
});

// Hangul stays composed, so 한 is one character and does not contain 하, although its decomposed
// letters would.
test.each([
  ["Nguyễn Đức", "NGUYEN d", true],
  ["한국", "하", false],
  ["Anna", " ", true],
  [" ", "", false],
])("%j contains %j: %s", (text, query, expected) => {
  expect(includesNormalized(text, query)).toBe(expected);
});
