/*
 * Checks how numbers, money, badges and typed amounts are turned into text and back. Separators
 * depend on the stored language, which is therefore set before each test.
 */
import { beforeEach, expect, test } from "vitest";
import { setStoredLanguage } from "@/foundation/storage/language";
import { businessCurrencyPort, CurrencyCode, formatMoney, getBusinessCurrency } from "./currencies";
import { formatBadgeCount, formatNumber, safeParseInt } from "./numbers";
import { getOriginNumberValue } from "./typedNumber";

beforeEach(() => setStoredLanguage("en"));

// Halves round away from zero at three decimals, and a negative number that rounds to zero loses
// its minus sign.
test.each([
  ["en", 1234.0625, "1,234.063"],
  ["en", -0.0625, "-0.063"],
  ["en", -0.0001, "0"],
  ["en", Number.NaN, "0"],
  ["vi_dev", 1234.5, "1.234,5"],
  ["es", 5000, "5.000"],
  ["cn", 5000, "5,000"],
])("with the language %s, %d reads %s", (language, value, expected) => {
  setStoredLanguage(language);
  expect(formatNumber(value)).toBe(expected);
});

// The prefix appears only on the positive amount; the negative one has its own sign. A missing
// amount reads as zero won, even with another currency given.
test.each([
  [-5000, undefined, "+ ", "- ₩ 5,000"],
  [12.5, "AUD", "+ ", "+ A$ 12.5"],
  [undefined, "EUR", undefined, "₩ 0"],
])("the amount %s in %s", (amount, currency, prefix, expected) => {
  expect(formatMoney(amount, currency, prefix)).toBe(expected);
});

test("a business without a known currency counts in won", () => {
  // The function knows only "pho", so the other ids show the fallback.
  businessCurrencyPort.fill((id) => (id === "pho" ? CurrencyCode.VND : undefined));
  expect(["pho", "other", ""].map(getBusinessCurrency)).toEqual(["VND", "KRW", "KRW"]);
});

test("badges stop at their limit", () => {
  const badges = [formatBadgeCount(99), formatBadgeCount(100), formatBadgeCount(10, 9), formatBadgeCount(undefined)];
  expect(badges).toEqual(["99", "+99", "+9", "0"]);
});

test("an integer is read from the start of a value", () => {
  // `map` also passes the index as a second argument, which `parseInt` itself would take as the
  // radix.
  expect(["12px", " -3.9", 7, "abc", "0x10", undefined].map(safeParseInt)).toEqual([12, -3, 7, 0, 0, 0]);
});

// A final dot stays while decimals are allowed, so that typing can go on. Surplus decimals are
// cut, not rounded: "1.056" gives 1.05. Amounts above the limit become the limit.
test.each([
  ["", 2, "0", "0"],
  ["1,234", 0, "1,234", "1234"],
  ["1234.", 2, "1234.", "1234"],
  ["1234.", 0, "1,234", "1234"],
  ["1.2.", 2, "1.2", "1.2"],
  ["1.056", 2, "1.05", "1.05"],
  ["1.0", 2, "1", "1"],
  ["1234567890.5", 2, "999,999,999", "999999999"],
  ["-5", 0, "5", "5"],
])("typing %j with %i decimals shows %s, also in Vietnamese", (typed, decimals, display, floatValue) => {
  // Vietnamese normally swaps the two separators; typed amounts must keep the comma for thousands
  // and the dot for decimals.
  setStoredLanguage("vi");
  expect(getOriginNumberValue(typed, "0", decimals, true, 999_999_999)).toMatchObject({ display, floatValue });
});

test("a value that was not typed is shown as given", () => {
  // The display is neither grouped nor shortened, but `floatValue` is still cut to two decimals.
  expect(getOriginNumberValue(1234.567)).toEqual({ origin: "1234.567", display: "1234.567", floatValue: "1234.56" });
});
