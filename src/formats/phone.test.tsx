/*
 * Checks how phone numbers, typed or stored in several forms, become an international, a displayed
 * and a dialled one. Expectations rest on which numbers the phone library holds valid. Without a
 * dial code the country comes from the own-phone port, then from the stored language; both outlive
 * a test.
 */
import { beforeEach, expect, test } from "vitest";
import { setStoredLanguage } from "@/foundation/storage/language";
import { translator } from "@/locales/translator";
import { findCountryRow, ownPhonePort } from "./dialCodes";
import {
  formatPhoneForDisplay,
  getPhoneCountry,
  parsePhoneFromString,
  toDialledNumber,
  toInternationalPhone,
} from "./phone";
import { phoneSchema } from "./phoneSchema";

// With no own phone and Vietnamese as language, a missing dial code means +84 unless a test
// overrides it.
beforeEach(() => {
  setStoredLanguage("vi");
  ownPhonePort.fill(() => undefined);
});

// "84" may lack its plus, but "998" is not among the bare codes and finds no row. An own phone
// with an unlisted code, here 66, gives no country; the language is not asked.
test.each([
  ["84", undefined, "ko", "VN"],
  ["+998", undefined, "ko", "UZ"],
  ["998", undefined, "ko", undefined],
  [undefined, "84912345678", "ko", "VN"],
  [undefined, "66812345678", "ko", undefined],
  [undefined, undefined, "ko_dev", "KR"],
  [undefined, undefined, "de", "US"],
])("dial code %s, own phone %s and language %s give the country %s", (dialCode, ownPhone, language, code) => {
  setStoredLanguage(language);
  ownPhonePort.fill(() => ownPhone);
  expect(getPhoneCountry(dialCode)?.code).toBe(code);
});

// A number that begins with its own dial code is read both ways: 845123456 is valid only after
// another 84, whereas 84845123456 already is international. When neither reading is valid, as for
// 8210, the number just gains a plus.
test.each([
  ["+82", "01012345678", "+821012345678"],
  ["+82", "821012345678", "+821012345678"],
  ["+82", "+821012345678", "+821012345678"],
  ["+84", "845123456", "+84845123456"],
  ["+84", "84845123456", "+84845123456"],
  ["+91", "9112345678", "+919112345678"],
  ["+7", "89123456789", "+79123456789"],
  ["+7", "8005553535", "+78005553535"],
  ["+54", "0111523456789", "+5491123456789"],
  ["+82", "010-1234 5678", "+821012345678"],
  ["+82", "+8201012345678", "+821012345678"],
  ["+82", "8210", "+8210"],
  [undefined, "0912345678", "+84912345678"],
  [undefined, "821012345678", "+821012345678"],
  ["+82", "", ""],
])("%s and %s make %s", (dialCode, number, expected) => {
  expect(toInternationalPhone(dialCode, number)).toBe(expected);
});

// Without a dial code the rule takes +82, even though the language set above is Vietnamese.
test.each([
  [undefined, "01012345678", true],
  ["+84", "845123456", true],
  ["+84", "01012345678", false],
  ["+82", "", false],
])("the form rule with %s accepts %j: %s", (dialCode, number, accepted) => {
  const message = phoneSchema(dialCode).safeParse(number).error?.issues[0]?.message;
  expect(message).toBe(accepted ? undefined : translator.t("invalid_phone_number_format"));
});

test.each([
  ["821012345678", undefined, false, "010-1234-5678"],
  ["8215881234", undefined, false, "1588-1234"],
  ["84912345678", undefined, false, "(+84) 912-345-678"],
  ["912345678", "VN", true, "912-345-678"],
  ["01012345678", "KR", true, "010-1234-5678"],
  [" ", undefined, false, ""],
])("%j in %s (national only: %s) shows as %s", (phone, code, nationalOnly, expected) => {
  expect(formatPhoneForDisplay(phone, findCountryRow(code), nationalOnly)).toBe(expected);
});

test("splitting keeps the national part as written, and needs a dial code", () => {
  expect(parsePhoneFromString("82010-1234-5678")).toEqual({
    phone: "010-1234-5678",
    phoneCode: "+82",
    number: "+821012345678",
  });
  expect(parsePhoneFromString("01012345678")).toEqual({ phone: "", phoneCode: "" });
});

// Korean numbers regain their 0 unless the national part is 1 with at most seven more digits, like
// 15881234. Text that cannot be split keeps only digits, +, * and #.
test.each([
  ["821012345678", "01012345678"],
  ["8215881234", "15881234"],
  ["8223123456", "023123456"],
  ["84912345678", "+84912345678"],
  ["+352 470123", "+352470123"],
  ["010-1234 5678", "01012345678"],
  ["*101#", "*101#"],
])("%s is dialled as %s", (text, expected) => {
  expect(toDialledNumber(text)).toBe(expected);
});
