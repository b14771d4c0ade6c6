import { getStoredLanguage } from "@/foundation/storage/language";
import { CountryCode } from "./CountryCode";
import { DEV_SUFFIX, LanguageCode } from "./LanguageCode";
import { LANGUAGE_TABLE, type LanguageRow } from "./languageTable";
import { type TextKey, translator } from "./translator";

export const DEV_TITLE_SUFFIX = " (Dev)";

export interface LanguageDescriptor {
  title: string;
  language: string;
  /** The country whose flag represents the language. */
  code: string;
  timezone: string;
}

/** The interface languages that users can choose. */
const TITLE_KEYS = new Map<string, TextKey>([
  [LanguageCode.EN, "title_language_english"],
  [LanguageCode.KO, "title_language_korean"],
  [LanguageCode.VI, "title_language_vietnamese"],
  [LanguageCode.CN, "title_language_chinese"],
]);

/** "en_dev" and "en-US" both give "en". */
export const getBaseLanguage = (code?: string | null): string => (code ?? getStoredLanguage()).replace(/[_-].*/, "");

export const isDevLanguage = (code?: string | null): boolean => code?.includes(DEV_SUFFIX) ?? false;

/**
 * More than the menu offers, since a profile may contain any of these. Russian, Portuguese and German use English
 * texts.
 */
export const isInterfaceLanguage = (code: string): boolean => /^(vi|en|ko|cn|jp|ru|es|id|eg|pt|de)(_dev)?$/.test(code);

const titleFor = (code: string, title: string) => (isDevLanguage(code) ? title + DEV_TITLE_SUFFIX : title);

export function getLanguageInfo(code: string): LanguageRow | undefined {
  const base = getBaseLanguage(code);
  const row = LANGUAGE_TABLE.find(({ language }) => language === base);
  return row && { ...row, title: titleFor(code, row.title) };
}

export const getLanguageCountryCode = (code: string): string => getLanguageInfo(code)?.code ?? CountryCode.US;

/** Returns nothing for languages that users cannot choose. Development codes are accepted. */
export function getLanguageTitle(code: string): string | undefined {
  const key = TITLE_KEYS.get(code.replace(DEV_SUFFIX, ""));
  return key && titleFor(code, translator.t(key));
}

export function getLanguageDescriptor(code: string): LanguageDescriptor | undefined {
  const title = getLanguageTitle(code);
  const row = getLanguageInfo(code);
  return title && row ? { title, language: code, code: row.code, timezone: row.timezone } : undefined;
}

export const getLanguageTimezone = (code: string): string | undefined => getLanguageDescriptor(code)?.timezone;

/** The language into which the service translates messages for this person. */
export const getTargetLanguage = (
  profile?: { target_language?: string | null; user?: { target_language?: string | null } | null } | null,
): string | undefined => profile?.user?.target_language || profile?.target_language || undefined;
