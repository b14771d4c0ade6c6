import { addDays } from "@/formats/dates/arithmetic";
import { isBeforeDay } from "@/formats/dates/comparisons";
import type { OptionalDate } from "@/formats/dates/dateValue";
import { DatePickerMode } from "@/pickers/DatePickerMode";
import { getToday, readDay, toDayText } from "@/pickers/dayText";

/** Two "YYYY/MM/DD" texts in ascending order. */
export interface DayRange {
  fromDate: string;
  toDate: string;
}

export enum RangeDisplayType {
  START = "START",
  MIDDLE = "MIDDLE",
  END = "END",
  NONE = "NONE",
  SINGLE = "SINGLE",
}

/** Replaces a missing end by today, unless that would reverse the range. */
export function completeRange(given: { fromDate?: OptionalDate; toDate?: OptionalDate }): DayRange {
  const today = getToday();
  const start = readDay(given.fromDate);
  const end = readDay(given.toDate);
  const fromDate = start ?? (end && isBeforeDay(end, today) ? end : today);
  const toDate = end ?? (isBeforeDay(today, fromDate) ? fromDate : today);
  return fromDate <= toDate ? { fromDate, toDate } : { fromDate: toDate, toDate: fromDate };
}

/** If only one day is selected, a later day completes the range. Any other press starts a new range. */
export function rangeAfterPress(range: DayRange | undefined, day: string, mode: DatePickerMode): DayRange {
  if (mode === DatePickerMode.rentOneNight) return { fromDate: day, toDate: toDayText(addDays(day, 1)) };
  const completes = range && range.fromDate === range.toDate && day >= range.toDate;
  return { fromDate: completes ? range.fromDate : day, toDate: day };
}

export function getRangeDisplayType(day: string, range: DayRange | undefined): RangeDisplayType {
  if (!range || day < range.fromDate || day > range.toDate) return RangeDisplayType.NONE;
  if (day === range.fromDate) return day === range.toDate ? RangeDisplayType.SINGLE : RangeDisplayType.START;
  return day === range.toDate ? RangeDisplayType.END : RangeDisplayType.MIDDLE;
}
