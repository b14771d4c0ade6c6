/*
 * Holds one row per language and country, which other modules search by language or by country
 * code to get names, flags, time zones and dial codes. Those searches take the first match, so a
 * second row with the same key would never be found. The offsets of Korea, Vietnam, the United
 * States and China are repeated in MainTimezoneOffset and must stay equal to it.
 */
import { LanguageCode } from "./LanguageCode";
import type { TextKey } from "./translator";

export interface LanguageRow {
  /**
   * The base code, without a development suffix. Lookups cut a code at its first "_" or "-", so
   * "cn_dev" finds the row of "cn", and a row whose own code had such a sign would not be found.
   * These are not ISO 639 codes: Chinese is "cn", not "zh".
   */
  language: LanguageCode;
  /** The name of the language in that language. */
  title: string;
  /** The country, in the two letters of ISO 3166. */
  code: string;
  /**
   * An IANA name, as date formatting expects it. Nothing derives the offset below from it, so a
   * change of zone needs a look at both.
   */
  timezone: string;
  /** The offset from GMT in hours, as the service uses it, without daylight saving time. */
  timezoneOffset: number;
  /**
   * A key, not a text, so that the name is translated when it is asked for.
   */
  nation: TextKey;
  /**
   * Starts with "+" and must equal the dial code of the same country in the country picker, which
   * a test compares row by row.
   */
  dial_code: string;
}

/**
 * Keeps each row short by passing the values by position. Title, code and time zone are all plain
 * strings, so the compiler does not notice when two of them are swapped.
 */
const row = (
  language: LanguageCode,
  title: string,
  code: string,
  timezone: string,
  timezoneOffset: number,
  nation: TextKey,
  dial_code: string,
): LanguageRow => ({ language, title, code, timezone, timezoneOffset, nation, dial_code });

/** Each language and each country occurs once. Pickers show the rows in this order. */
export const LANGUAGE_TABLE: readonly LanguageRow[] = [
  row(LanguageCode.VI, "Tiếng Việt", "VN", "Asia/Ho_Chi_Minh", 7, "title_nation_vietnam", "+84"),
  row(LanguageCode.EN, "English", "US", "America/Chicago", -5, "title_nation_united_states", "+1"),
  row(LanguageCode.CN, "中文（简体)", "CN", "Asia/Shanghai", 8, "title_nation_chinese", "+86"),
  row(LanguageCode.KO, "한국어", "KR", "Asia/Seoul", 9, "title_nation_south_korea", "+82"),
  row(LanguageCode.JP, "日本語", "JP", "Asia/Tokyo", 9, "title_nation_japanese", "+81"),
  row(LanguageCode.RU, "Русский", "RU", "Europe/Moscow", 3, "title_nation_russian", "+7"),
  row(LanguageCode.ES, "Español", "ES", "Europe/Madrid", 1, "title_nation_spanish", "+34"),
  row(LanguageCode.UZ, "Oʻzbekcha", "UZ", "Asia/Tashkent", 5, "title_nation_uzbekistan", "+998"),
  row(LanguageCode.DE, "Deutsch", "DE", "Europe/Berlin", 1, "title_nation_germany", "+49"),
  row(LanguageCode.AU, "English (Australia)", "AU", "Australia/Sydney", 10, "title_nation_australia", "+61"),
  row(LanguageCode.ID, "Bahasa Indonesia", "ID", "Asia/Jakarta", 7, "title_nation_indonesia", "+62"),
  row(LanguageCode.EG, "العربية", "EG", "Africa/Cairo", 2, "title_nation_egypt", "+20"),
  row(LanguageCode.TW, "繁體中文", "TW", "Asia/Taipei", 8, "title_nation_taiwan", "+886"),
  row(LanguageCode.PH, "Filipino", "PH", "Asia/Manila", 8, "title_nation_philippines", "+63"),
  row(LanguageCode.MX, "Español (México)", "MX", "America/Mexico_City", -6, "title_nation_mexico", "+52"),
  row(
    LanguageCode.AR,
    "Español (Argentina)",
    "AR",
    "America/Argentina/Buenos_Aires",
    -3,
    "title_nation_argentina",
    "+54",
  ),
  row(LanguageCode.IN, "हिन्दी", "IN", "Asia/Kolkata", 5.5, "title_nation_india", "+91"),
  row(LanguageCode.GB, "English (UK)", "GB", "Europe/London", 1, "title_nation_united_kingdom", "+44"),
  row(LanguageCode.SA, "العربية (السعودية)", "SA", "Asia/Riyadh", 3, "title_nation_saudi_arabia", "+966"),
  row(LanguageCode.PE, "Español (Perú)", "PE", "America/Lima", -5, "title_nation_peru", "+51"),
  row(LanguageCode.DZ, "العربية (الجزائر)", "DZ", "Africa/Algiers", 1, "title_nation_algeria", "+213"),
  row(LanguageCode.IQ, "العربية (العراق)", "IQ", "Asia/Baghdad", 3, "title_nation_iraq", "+964"),
  row(LanguageCode.ZA, "English (South Africa)", "ZA", "Africa/Johannesburg", 2, "title_nation_south_africa", "+27"),
  row(LanguageCode.FR, "Français", "FR", "Europe/Paris", 2, "title_nation_france", "+33"),
  row(LanguageCode.IT, "Italiano", "IT", "Europe/Rome", 2, "title_nation_italy", "+39"),
  row(LanguageCode.PT, "Português", "PT", "Europe/Lisbon", 1, "title_nation_portugal", "+351"),
  row(LanguageCode.BR, "Português (Brasil)", "BR", "America/Sao_Paulo", -3, "title_nation_brazil", "+55"),
  row(LanguageCode.AT, "Deutsch (Österreich)", "AT", "Europe/Vienna", 2, "title_nation_austria", "+43"),
  row(LanguageCode.CH, "Deutsch (Schweiz)", "CH", "Europe/Zurich", 2, "title_nation_switzerland", "+41"),
  row(LanguageCode.LI, "Deutsch (Liechtenstein)", "LI", "Europe/Vaduz", 2, "title_nation_liechtenstein", "+423"),
  row(LanguageCode.LU, "Français (Luxembourg)", "LU", "Europe/Luxembourg", 2, "title_nation_luxembourg", "+352"),
  row(LanguageCode.BE, "Français (Belgique)", "BE", "Europe/Brussels", 2, "title_nation_belgium", "+32"),
  row(LanguageCode.CO, "Español (Colombia)", "CO", "America/Bogota", -5, "title_nation_colombia", "+57"),
];

/**
 * Has the order of the table, so it begins with VN, US, CN, KR. It is built once, when the module
 * loads.
 */
export const LANGUAGE_COUNTRY_CODES: readonly string[] = LANGUAGE_TABLE.map(({ code }) => code);
