// Calendar arithmetic instead of milliseconds, because a day may have 23 or 25 hours when daylight saving time changes.
import { type DateInput, type DateValue, dateValue } from "./dateValue";

export const addDays = (date: DateInput, days: number): DateValue => dateValue(date).add(days, "day");

/** If the month lacks the day, such as 31 February, the result is its last day. */
export const addMonths = (date: DateInput, months: number): DateValue => dateValue(date).add(months, "month");

export const addYears = (date: DateInput, years: number): DateValue => dateValue(date).add(years, "year");

export const addMilliseconds = (date: DateInput, milliseconds: number): DateValue =>
  dateValue(date).add(milliseconds, "millisecond");

export const startOfDay = (date: DateInput): Date => dateValue(date).startOf("day").toDate();

export const endOfDay = (date: DateInput): Date => dateValue(date).endOf("day").toDate();

export const todayStart = (): Date => startOfDay(Date.now());

export const startOfMonth = (date?: DateInput): Date => dateValue(date).startOf("month").toDate();

/** Whole days between two moments, rounded towards zero; negative when `to` is earlier. */
export const dayDiff = (from: DateInput, to: DateInput): number => dateValue(to).diff(from, "day");

/** The number of days or nights of a booking, at least one. */
export const dayCount = (from: DateInput, to: DateInput): number => Math.max(1, dayDiff(from, to));
