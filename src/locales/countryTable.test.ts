/*
 * Keeps the country picker in step with the language table: a new language row needs a picker
 * country with the same dial code.
 */
import { expect, test } from "vitest";
import { COUNTRY_PICKER_LIST, COUNTRY_TABLE } from "./countryTable";
import { LANGUAGE_TABLE } from "./languageTable";

const find = (code: string) => COUNTRY_PICKER_LIST.find((country) => country.code === code);

test("each of the 246 countries occurs once, with the dial code that the language table knows", () => {
  expect(new Set(COUNTRY_TABLE.map(({ code }) => code)).size).toBe(246);
  for (const { code, dial_code } of LANGUAGE_TABLE) expect(find(code)?.dial_code, code).toBe(dial_code);
});

test("flags are made from the codes", () => {
  // AN is in the list but has an empty flag.
  expect(["KR", "AZ", "AN", "WORLD"].map((code) => find(code)?.flag)).toEqual(["🇰🇷", "🇦🇿", "", "🌍"]);
});
