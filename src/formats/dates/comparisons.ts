import { type DateInput, dateValue, type OptionalDate, parseDate } from "./dateValue";

const SUNDAY = 0;
const SATURDAY = 6;

export const isSameDay = (first: OptionalDate, second: OptionalDate): boolean =>
  Boolean(first && second) && dateValue(first).isSame(second, "day");

export const isBeforeDay = (date: DateInput, other: DateInput): boolean => dateValue(date).isBefore(other, "day");

export const isSameOrAfterDay = (date: DateInput, other: DateInput): boolean =>
  isSameDay(date, other) || isBeforeDay(other, date);

export const isBeforeMinute = (date: DateInput, other: DateInput): boolean => dateValue(date).isBefore(other, "minute");

export const isFuture = (date: DateInput): boolean => dateValue().isBefore(date);

/** A text is taken as a day: only its year, month and day count, whatever its time zone is. */
const weekdayOf = (date: DateInput) =>
  typeof date === "string" ? parseDate(date, "YYYY/MM/DD")?.getDay() : dateValue(date).day();

export const isSaturday = (date: DateInput): boolean => weekdayOf(date) === SATURDAY;

export const isSunday = (date: DateInput): boolean => weekdayOf(date) === SUNDAY;

function minuteOfDay(time: string): number {
  const [hours = Number.NaN, minutes = Number.NaN] = time.split(":").map(Number);
  return hours * 60 + minutes;
}

/** All times are "HH:mm", and both ends are included. A range that does not end after its start spans midnight. */
export function isTimeInRange(time: string, from: string, to: string): boolean {
  const minute = minuteOfDay(time);
  const start = minuteOfDay(from);
  const end = minuteOfDay(to);
  return start < end ? start <= minute && minute <= end : start <= minute || minute <= end;
}
