/*
 * Checks how a language code is cut to its base and matched with a country, a description and a
 * profile's target language.
 */
import { expect, test } from "vitest";
import { setStoredLanguage } from "@/foundation/storage/language";
import { getBaseLanguage, getLanguageCountryCode, getLanguageDescriptor, getTargetLanguage } from "./languages";

test.each([
  ["ko_dev", "ko", "KR"],
  ["en-US", "en", "US"],
  ["vi", "vi", "VN"],
  ["xx", "xx", "US"],
])("%s has the base %s and the flag of %s", (code, base, country) => {
  // An unknown code keeps its own base; only its flag falls back to US.
  expect(getBaseLanguage(code)).toBe(base);
  expect(getLanguageCountryCode(code)).toBe(country);
});

test("without a code, the base is that of the stored language", () => {
  // Expects that no language has been stored yet, so this must come before the next line.
  expect(getBaseLanguage()).toBe("en");
  setStoredLanguage("cn_dev");
  expect(getBaseLanguage()).toBe("cn");
});

test("only the offered languages and their development codes are described", () => {
  expect(getLanguageDescriptor("cn_dev")).toEqual({
    title: "中文（简体） (Dev)",
    language: "cn_dev",
    code: "CN",
    timezone: "Asia/Shanghai",
  });
  // Japanese has a row in the table but no title among the languages on offer.
  expect(getLanguageDescriptor("jp")).toBeUndefined();
});

test("the user's target language goes before the profile's, unless it is empty", () => {
  expect(getTargetLanguage({ user: { target_language: "ko" }, target_language: "vi" })).toBe("ko");
  expect(getTargetLanguage({ user: { target_language: "" }, target_language: "vi" })).toBe("vi");
});
