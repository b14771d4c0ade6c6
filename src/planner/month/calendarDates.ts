/** Functions for the days of a month and their cells. All use local calendar days. */
import { isSameDay } from "@/formats/dates/comparisons";
import { type DateInput, type DateValue, dateValue, type OptionalDate } from "@/formats/dates/dateValue";
import { DATE_FORMAT } from "@/formats/dates/patterns";

export interface MonthData {
  year: number;
  /** Counted from 1. */
  month: number;
  day: number;
  /** The day's midnight in milliseconds. */
  timestamp: number;
  dateString: string;
}

export type DayState = "selected" | "today" | "disabled" | "";

export const padNumber = (number: number): string => String(number).padStart(2, "0");

/** Returns "YYYY-MM-DD", the key of a day everywhere in the planner. */
export const toMarkingFormat = (date: DateInput): string => dateValue(date).format(DATE_FORMAT);

export function xdateToData(date: DateInput): MonthData {
  const day = dateValue(date).startOf("day");
  return {
    year: day.year(),
    month: day.month() + 1,
    day: day.date(),
    timestamp: day.valueOf(),
    dateString: toMarkingFormat(day),
  };
}

/** A `MonthData` record returns midnight of its day; any other value keeps its time. */
export function parseDate(value: OptionalDate | Partial<MonthData>): DateValue | undefined {
  if (!value) return undefined;
  if (typeof value !== "object") return dateValue(value);
  if (value instanceof Date || "isValid" in value) return dateValue(value).startOf("day");
  const { timestamp, year, month = 1, day = 1 } = value;
  return dateValue(timestamp || `${year}-${padNumber(month)}-${padNumber(day)}`);
}

export const sameMonth = (first: OptionalDate, second: OptionalDate): boolean =>
  Boolean(first && second) && dateValue(first).isSame(second, "month");

export const sameDate = isSameDay;

export const isToday = (date: OptionalDate): boolean => sameDate(date, Date.now());

export const isGTE = (first: OptionalDate, second: OptionalDate): boolean | undefined =>
  first && second ? !dateValue(first).isBefore(second, "day") : undefined;

export const isLTE = (first: OptionalDate, second: OptionalDate): boolean | undefined => isGTE(second, first);

const daysFrom = (first: DateValue, length: number) => Array.from({ length }, (_, index) => first.add(index, "day"));

export function month(date: DateInput): DateValue[] {
  const first = dateValue(date).startOf("month");
  return daysFrom(first, first.daysInMonth());
}

/** Returns the month in whole weeks. `showSixWeeks` adds a week to a month with fewer than six. */
export function page(date: DateInput, firstDay = 0, showSixWeeks = true): DateValue[] {
  const first = dateValue(date).startOf("month");
  const before = (first.day() - firstDay + 7) % 7;
  const weeks = Math.ceil((before + first.daysInMonth()) / 7);
  return daysFrom(first.subtract(before, "day"), 7 * (showSixWeeks && weeks < 6 ? weeks + 1 : weeks));
}

/** Today has the state "today", even if it belongs to a neighbouring month. */
export function getDayState(
  day: DateInput,
  shownMonth: DateInput,
  selectedKey = toMarkingFormat(shownMonth),
  disableSelection = false,
): DayState {
  if (!disableSelection && selectedKey === toMarkingFormat(day)) return "selected";
  if (isToday(day)) return "today";
  return sameMonth(day, shownMonth) ? "" : "disabled";
}
