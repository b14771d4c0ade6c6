/*
 * Day helpers for the planner: one compares a day with the clock, one steps by months, and one
 * picks a text colour by weekday.
 */
import { addMonths, startOfDay } from "@/formats/dates/arithmetic";
import { isSameDay, isSaturday, isSunday } from "@/formats/dates/comparisons";
import { type DateInput, now, type OptionalDate, toDate } from "@/formats/dates/dateValue";
import type { Theme } from "@/kit/theme/themes";

/**
 * Reads the clock at the call, so a result that is kept goes stale at midnight.
 */
export const isSameDayAsToday = (day: OptionalDate): boolean => isSameDay(day, now());

/** Returns midnight. If the month lacks the day, returns its last day. */
export const addMonthsClamped = (date: DateInput, months: number): Date => startOfDay(addMonths(date, months));

export function weekdayTextColor({ color }: Theme, day: DateInput): string {
  const date = toDate(day);
  if (isSaturday(date)) return color.secondary;
  return isSunday(date) ? color.accents.primary : color.text[80];
}
