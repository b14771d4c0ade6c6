/*
 * Checks names, GMT labels and offsets, first for all nations in the language table and then for
 * the four main countries, and finally the clock of a zone. The expected names are the English
 * texts.
 */
import { afterEach, expect, test, vi } from "vitest";
import { getCurrentTimeInZone, getGmtLabel, getNationName } from "./countries";
import { countryToOffset, getCountryGmtLabel, getCountryName, offsetToCountry } from "./MainCountry";
import { translator } from "./translator";

afterEach(() => void vi.useRealTimers());

test.each([
  ["MX", "Mexico", "(GMT -6)"],
  ["IN", "India", "(GMT +5.5)"],
  ["XX", "Korea", "(GMT +9)"],
])("the nation %s reads %s %s", (country, name, label) => {
  expect(getNationName(country)).toBe(name);
  expect(getGmtLabel(country, translator.t)).toBe(label);
});

// France has its own row in the language table, yet as a main country it becomes Korea and reads
// back as KR.
test.each([
  ["US", "USA", "(GMT -5)", -5, "US"],
  ["VN", "Vietnam", "(GMT +7)", 7, "VN"],
  ["CN", "China", "(GMT +8)", 8, "CN"],
  ["FR", "Korea", "(GMT +9)", 9, "KR"],
])("as a main country, %s reads %s %s and is sent as %d", (country, name, label, offset, readBack) => {
  expect(getCountryName(country)).toBe(name);
  expect(getCountryGmtLabel(country, translator.t)).toBe(label);
  expect(countryToOffset(country)).toBe(offset);
  expect(offsetToCountry(offset)).toBe(readBack);
});

test("an offset of no main country counts as Korea", () => {
  expect(offsetToCountry(3)).toBe("KR");
});

test("the clock of a zone writes the hour after midnight as 00", () => {
  // Seoul is nine hours ahead, so 15:05 becomes 00:05 of the next day; Kolkata's five and a half
  // hours give 20:35.
  vi.useFakeTimers({ now: new Date("2025-12-31T15:05:00Z") });
  expect(getCurrentTimeInZone("Asia/Seoul")).toBe("00:05");
  expect(getCurrentTimeInZone("Asia/Kolkata")).toBe("20:35");
});
