import { getBaseLanguage } from "@/locales/languages";
import { toLanguageTag } from "@/locales/toLanguageTag";

// Cached, because creating a formatter is slow, and lists format a number in every row.
const formatters = new Map<string, Intl.NumberFormat>();

function formatterOf(language: string): Intl.NumberFormat {
  const formatter =
    formatters.get(language) ??
    new Intl.NumberFormat(toLanguageTag(language), {
      // Western digits, also for Arabic.
      numberingSystem: "latn",
      maximumFractionDigits: 3,
      useGrouping: true,
      signDisplay: "negative",
    });
  formatters.set(language, formatter);
  return formatter;
}

/** Formats a number as usual in the language, with at most three decimals; halves are rounded away from zero. */
export const formatNumber = (value: number | null | undefined, language = getBaseLanguage()): string =>
  value ? formatterOf(language).format(value) : "0";

export const formatBadgeCount = (count: number | null | undefined, limit = 99): string =>
  count && count > limit ? `+${limit}` : String(count || 0);

export const pad2 = (value: number | string): string => String(value).padStart(2, "0");

/** Returns the integer at the beginning of a text: 12 for "12px", 0 when there is none. */
export const safeParseInt = (value: unknown): number =>
  typeof value === "string" || typeof value === "number" ? Number.parseInt(String(value), 10) || 0 : 0;
