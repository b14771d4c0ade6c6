// The only file that imports the phone-number library. That is large, so code of the first screen must not import this
// file. It needs the full metadata to distinguish "91 12345678" from the Indian number 9112345678.
import { AsYouType, isSupportedCountry, isValidPhoneNumber, parsePhoneNumberFromString } from "libphonenumber-js/max";
import type { LanguageRow } from "@/locales/languageTable";
import {
  DEFAULT_COUNTRY_CODE,
  DEFAULT_DIAL_CODE,
  dropShortLeadingZero,
  findCountryRowByDialCode,
  getPhoneCountryByLanguage,
  ownPhonePort,
  stripLeadingPlus,
} from "./dialCodes";

type Text = string | null | undefined;

interface ParsedPhone {
  /** The national part, as it was entered. */
  phone: string;
  /** The dial code with "+", or "" when the text could not be split. */
  phoneCode: string;
  /** The international form. */
  number?: string;
}

/** Dial codes that are also recognised without their "+". */
const BARE_DIAL_CODES = ["84", "82", "86", "1", "61", "81", "7", "34"];
const DIAL_CODE_GROUP = /(\+\d+)-/g;
/** Korean service numbers, such as 1588-1234, are dialled without the leading 0 of all other numbers. */
const KOREAN_SERVICE_NUMBER = /^1\d{0,7}$/;

/** Splits a number that begins with its dial code, with or without "+". */
export function parsePhoneFromString(text: Text): ParsedPhone {
  const digits = stripLeadingPlus(text ?? "");
  const parsed = parsePhoneNumberFromString(`+${digits}`, { extract: false });
  if (!parsed) return { phone: "", phoneCode: "" };
  const code = parsed.countryCallingCode;
  const phone = digits.startsWith(code) ? digits.slice(code.length) : parsed.nationalNumber;
  return { phone, phoneCode: `+${code}`, number: parsed.number };
}

/** The country of the dial code or, without one, of the user's own phone or of the interface language. */
export function getPhoneCountry(dialCode?: Text): LanguageRow | undefined {
  if (dialCode) {
    const digits = dialCode.replaceAll("+", "");
    return findCountryRowByDialCode(BARE_DIAL_CODES.includes(digits) ? `+${digits}` : dialCode);
  }
  const { phoneCode } = parsePhoneFromString(ownPhonePort.current());
  return phoneCode ? findCountryRowByDialCode(phoneCode) : getPhoneCountryByLanguage();
}

function joinWithDialCode(dialCode: Text, number: Text): string {
  if (!number?.trim()) return "";
  if (number.startsWith("+")) return number;
  const code = stripLeadingPlus(dialCode ?? "");
  const national = number.replace(/^0/, "");
  const asInternational = `+${number}`;
  if (!code) return number === national ? asInternational : (getPhoneCountry()?.dial_code ?? "") + national;

  const asNational = `+${code}${national}`;
  if (!number.startsWith(code)) return asNational;
  // A national number can begin with the digits of its own dial code, so both readings are checked for validity.
  return !isValidPhoneNumber(asInternational) && isValidPhoneNumber(asNational) ? asNational : asInternational;
}

/**
 * Returns "+", the dial code and the national number, as the service stores accounts. A valid number is converted by
 * the library, since national forms may differ by more than a leading 0: Russia's begin with 8, Argentina's contain a
 * 15.
 */
export function toInternationalPhone(dialCode: Text, number: Text): string {
  const joined = joinWithDialCode(dialCode, number);
  const parsed = parsePhoneNumberFromString(joined, { extract: false });
  return parsed?.isValid() ? parsed.number : joined;
}

export const isValidPhone = (dialCode: Text, number: Text): boolean =>
  isValidPhoneNumber(toInternationalPhone(dialCode || DEFAULT_DIAL_CODE, number));

/**
 * Returns "(+84) 91-234-5678", or the local form for Korea. `nationalOnly` is for a field beside a dial-code button.
 */
export function formatPhoneForDisplay(
  phone: Text,
  country?: Pick<LanguageRow, "code" | "dial_code">,
  nationalOnly = false,
): string {
  const text = phone?.trim();
  if (!text) return "";
  const { code = DEFAULT_COUNTRY_CODE, dial_code: dialCode = DEFAULT_DIAL_CODE } = country ?? {};
  const input = /^[+0]/.test(text) ? text : (nationalOnly ? dialCode : "+") + text;
  const laidOut = new AsYouType(isSupportedCountry(code) ? code : undefined).input(input).replaceAll(" ", "-");
  if (nationalOnly) return laidOut.replace(DIAL_CODE_GROUP, "").replace(dialCode, "").trim();
  return dropShortLeadingZero(laidOut.replace(DIAL_CODE_GROUP, "($1) ").replace(`(${DEFAULT_DIAL_CODE}) `, "0"));
}

/** The number for a call link: Korean numbers in their local form, and an unreadable text unchanged. */
export function toDialledNumber(text: string): string {
  const { phone, phoneCode, number } = parsePhoneFromString(text);
  if (!number) return text.replace(/[^\d+*#]/g, "");
  const written = phone.replace(/\D/g, "");
  if (written.startsWith("0") && written.length < 10) return written;
  if (phoneCode !== DEFAULT_DIAL_CODE) return number;
  const national = number.slice(phoneCode.length);
  return KOREAN_SERVICE_NUMBER.test(national) ? national : `0${national}`;
}
