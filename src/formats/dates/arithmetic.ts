// Steps go by the calendar, not by a count of milliseconds: the day of a clock change has 23 or 25 hours.
import { type DateInput, type DateValue, dateValue } from "./dateValue";

export const addDays = (date: DateInput, days: number): DateValue => dateValue(date).add(days, "day");

/** A step that lands on a missing day, such as 31 February, ends on the last day of that month. */
export const addMonths = (date: DateInput, months: number): DateValue => dateValue(date).add(months, "month");

export const addYears = (date: DateInput, years: number): DateValue => dateValue(date).add(years, "year");

export const addMilliseconds = (date: DateInput, milliseconds: number): DateValue =>
  dateValue(date).add(milliseconds, "millisecond");

export const startOfDay = (date: DateInput): Date => dateValue(date).startOf("day").toDate();

export const endOfDay = (date: DateInput): Date => dateValue(date).endOf("day").toDate();

export const todayStart = (): Date => startOfDay(Date.now());

export const startOfMonth = (date?: DateInput): Date => dateValue(date).startOf("month").toDate();

/** Whole days from one moment to the other, the fraction cut toward zero; negative when `to` is earlier. */
export const dayDiff = (from: DateInput, to: DateInput): number => dateValue(to).diff(from, "day");

/** The days or nights of a booking: never fewer than one. */
export const dayCount = (from: DateInput, to: DateInput): number => Math.max(1, dayDiff(from, to));
