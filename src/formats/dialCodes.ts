// Functions for phone numbers that do not need the large phone-number library.
import { createPort } from "@/foundation/createPort";
import { getBaseLanguage } from "@/locales/languages";
import { LANGUAGE_TABLE, type LanguageRow } from "@/locales/languageTable";

export const DEFAULT_DIAL_CODE = "+82";
export const DEFAULT_COUNTRY_CODE = "KR";

const LANGUAGES_WITH_PHONE_COUNTRY = ["ko", "vi", "cn", "jp", "ru", "es"];

/** The signed-in user's phone number: the digits of the dial code and the national number, without "+". */
export const ownPhonePort = createPort<() => string | null | undefined>(() => undefined);

export const findCountryRow = (code: string | null | undefined): LanguageRow | undefined =>
  LANGUAGE_TABLE.find((row) => row.code === code);

/** The dial code must begin with "+". */
export const findCountryRowByDialCode = (dialCode: string | null | undefined): LanguageRow | undefined =>
  LANGUAGE_TABLE.find((row) => row.dial_code === dialCode);

export function getPhoneCountryByLanguage(): LanguageRow | undefined {
  const language = getBaseLanguage();
  return LANGUAGES_WITH_PHONE_COUNTRY.includes(language)
    ? LANGUAGE_TABLE.find((row) => row.language === language)
    : findCountryRow("US");
}

export const stripLeadingPlus = (text: string): string => text.replace(/^\+/, "");

export const dropShortLeadingZero = (text: string, maxLength = 10): string =>
  text.length <= maxLength ? text.replace(/^0/, "") : text;
