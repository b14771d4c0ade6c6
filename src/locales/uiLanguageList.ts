import { CountryCode } from "./CountryCode";
import { DEV_SUFFIX, LanguageCode } from "./LanguageCode";
import { DEV_TITLE_SUFFIX, type LanguageDescriptor } from "./languages";

/** Each language is named in that language, so the titles never change. */
const OFFERED_LANGUAGES: readonly LanguageDescriptor[] = [
  { title: "English", language: LanguageCode.EN, code: CountryCode.AU, timezone: "Australia/Sydney" },
  { title: "한국어", language: LanguageCode.KO, code: CountryCode.KR, timezone: "Asia/Seoul" },
  { title: "Tiếng Việt", language: LanguageCode.VI, code: CountryCode.VN, timezone: "Asia/Ho_Chi_Minh" },
  { title: "中文（简体）", language: LanguageCode.CN, code: CountryCode.CN, timezone: "Asia/Shanghai" },
];

/** The rows of the language menu: the offered languages, then their development variants. */
export const UI_LANGUAGE_LIST: readonly LanguageDescriptor[] = [
  ...OFFERED_LANGUAGES,
  ...OFFERED_LANGUAGES.map((row) => ({
    ...row,
    title: row.title + DEV_TITLE_SUFFIX,
    language: row.language + DEV_SUFFIX,
  })),
];
