/*
 * Converts dates to weekdays counted from Monday and finds their translated short names. The enum
 * values double as indexes into the list of names, so both must keep the same order.
 */
import type { Translate } from "@/locales/translator";
import { type DateInput, dateValue } from "./dateValue";

/** Numbered from Monday, as in the service. The date library starts with Sunday. */
export enum Weekday {
  MONDAY,
  TUESDAY,
  WEDNESDAY,
  THURSDAY,
  FRIDAY,
  SATURDAY,
  SUNDAY,
}

const SHORT_NAMES = [
  "title_app_date_day_names_short_1",
  "title_app_date_day_names_short_2",
  "title_app_date_day_names_short_3",
  "title_app_date_day_names_short_4",
  "title_app_date_day_names_short_5",
  "title_app_date_day_names_short_6",
  "title_app_date_day_names_short_7",
] as const;

/**
 * Sunday is 0 in the library and becomes 6; Monday is 1 and becomes 0.
 */
export const getWeekday = (date: DateInput): Weekday => (dateValue(date).day() + 6) % 7;

/**
 * An unreadable date has the weekday NaN, which matches no entry and gets Sunday's name.
 */
export const getWeekdayShortName = (t: Translate, weekday: Weekday): string =>
  t(SHORT_NAMES[weekday] ?? SHORT_NAMES[Weekday.SUNDAY]);
