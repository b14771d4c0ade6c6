// Translated patterns are looked up at each call, so that the next render uses a changed language.
import { translator } from "@/locales/translator";
import { type DateInput, dateValue, type OptionalDate } from "./dateValue";
import { DATE_FORMAT, DATE_TIME_FORMAT, TIME_FORMAT } from "./patterns";

/** `undefined` is the present time; null or an unreadable date returns "". */
export function formatDate(date: OptionalDate, pattern: string = translator.t("app_date_MMDDYYYY")): string {
  const value = dateValue(date);
  // The date library would format an unreadable date as the text "Invalid Date".
  return value.isValid() ? value.format(pattern) : "";
}

/**
 * A Date or `DateValue` is an object and so never falsy, which guarantees a string. Texts and
 * numbers use the next signature, since "" and 0 return `undefined`.
 */
export function formatYmd(date: Exclude<DateInput, string | number>): string;
export function formatYmd(date: OptionalDate): string | undefined;
export function formatYmd(date: OptionalDate): string | undefined {
  // Here `undefined` does not mean the present time, unlike in `formatDate`. A date that is given
  // but unreadable still returns "".
  return date ? formatDate(date, DATE_FORMAT) : undefined;
}

export function formatYmdHm(date: Exclude<DateInput, string | number>): string;
export function formatYmdHm(date: OptionalDate): string | undefined;
export function formatYmdHm(date: OptionalDate): string | undefined {
  return date ? formatDate(date, DATE_TIME_FORMAT) : undefined;
}

/**
 * Passes a missing date on unchanged: `undefined` shows today, null shows nothing.
 */
export const formatLocalDate = (date: OptionalDate): string => formatDate(date);

export const formatLocalDateTime = (date: OptionalDate): string =>
  formatDate(date, translator.t("app_date_MMDDYYYYHHmm"));

export const formatLocalMonthYear = (date: OptionalDate): string => formatDate(date, translator.t("app_date_MMYYYY"));

/**
 * The pattern is fixed, so the time looks the same in every language.
 */
export const formatTime = (date: OptionalDate): string => formatDate(date, TIME_FORMAT);
