/*
 * Reduces any country, offset or language to one of four countries and gives its name, offset or
 * GMT label. Countries and offsets outside the four end as Korea, but an unlisted language ends as
 * the United States.
 */
import { getGmtLabel } from "./countries";
import { LanguageCode } from "./LanguageCode";
import { type TextKey, type Translate, translator } from "./translator";

/** The countries of the four interface languages. Where one of them is expected, any other value counts as Korea. */
export enum MainCountry {
  KR = "KR",
  VN = "VN",
  US = "US",
  CN = "CN",
}

/** The offset from GMT in hours, which is the `tz` of a group. */
export enum MainTimezoneOffset {
  /**
   * These repeat the offsets in LANGUAGE_TABLE, from which the GMT label is made, so both must
   * change together.
   */
  KR = 9,
  US = -5,
  VN = 7,
  CN = 8,
}

const NAME_KEYS: Record<MainCountry, TextKey> = {
  [MainCountry.KR]: "title_country_south_korea",
  [MainCountry.VN]: "title_country_vietnam",
  [MainCountry.US]: "title_country_united_states",
  [MainCountry.CN]: "title_country_chinese",
};

/**
 * The match is exact, so "vn" in small letters also gives Korea.
 */
const toMainCountry = (country?: string | null): MainCountry =>
  Object.values(MainCountry).find((each) => each === country) ?? MainCountry.KR;

export const getCountryName = (country?: string | null): string => translator.t(NAME_KEYS[toMainCountry(country)]);

export const countryToOffset = (country?: string | null): MainTimezoneOffset =>
  MainTimezoneOffset[toMainCountry(country)];

/**
 * Works backwards only because the four offsets differ: 7 gives VN, while 3 or null gives KR.
 */
export const offsetToCountry = (offset?: number | null): MainCountry =>
  Object.values(MainCountry).find((country) => MainTimezoneOffset[country] === offset) ?? MainCountry.KR;

export const getCountryGmtLabel = (country: string | null | undefined, t: Translate): string =>
  getGmtLabel(toMainCountry(country), t);

export function getCountryByLanguage(language?: string | null): MainCountry {
  switch (language) {
    case LanguageCode.VI:
    case LanguageCode.VI_DEV:
      return MainCountry.VN;
    case LanguageCode.KO:
    case LanguageCode.KO_DEV:
      return MainCountry.KR;
    case LanguageCode.CN:
    case LanguageCode.CN_DEV:
      return MainCountry.CN;
    default:
      return MainCountry.US;
  }
}
