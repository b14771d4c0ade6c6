/*
 * Narrows and orders the language table for the country choosers: one function picks the
 * verifiable countries, the other searches the rows it is given.
 */
import { includesNormalized } from "@/formats/searchText";
import { SUPPORTED_COUNTRIES } from "@/locales/countries";
import { getLanguageCountryCode } from "@/locales/languages";
import { LANGUAGE_TABLE, type LanguageRow } from "@/locales/languageTable";
import type { Translate } from "@/locales/translator";

/** The countries that can receive a one-time code, the person's own first. */
export function listVerifiableCountries(profileCountry: string | undefined, language: string): LanguageRow[] {
  // An empty profile country also falls back to the language. Codes are compared exactly, hence
  // the upper case.
  const own = profileCountry?.toUpperCase() || getLanguageCountryCode(language);
  // `filter` makes a new array, so sorting leaves the shared table alone. The sort is stable, so
  // the other rows keep their order.
  return LANGUAGE_TABLE.filter(({ code }) => SUPPORTED_COUNTRIES.includes(code)).sort(
    (one, other) => Number(other.code === own) - Number(one.code === own),
  );
}

/**
 * Matches the translated name or the dial code, so "+8" finds +82 and +84.
 */
export const searchCountries = (rows: readonly LanguageRow[], query: string, t: Translate): LanguageRow[] =>
  rows.filter((row) => includesNormalized(t(row.nation), query) || includesNormalized(row.dial_code, query));
