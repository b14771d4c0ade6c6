/*
 * Turns a moment into a short label relative to the present. The year is compared first, then the
 * calendar day; only moments of today reach the count of elapsed minutes. Days that are neither
 * today nor next to it fall back to the translated date.
 */
import { format } from "@/foundation/format";
import { translator } from "@/locales/translator";
import { addDays } from "./arithmetic";
import { isSameDay } from "./comparisons";
import { dateValue, type OptionalDate } from "./dateValue";
import { formatDate } from "./formatDate";

/**
 * Expects whole minutes, and the order of the limits matters. For example, 119 is still "an hour
 * ago", and 150 gives 2 hours.
 */
function formatElapsed(minutes: number): string {
  if (minutes < 1) return translator.t("title_time_now");
  if (minutes < 2) return translator.t("title_time_a_minute_ago");
  if (minutes < 60) return format(translator.t("title_time_minutes_ago"), String(minutes));
  if (minutes < 120) return translator.t("title_time_an_hour_ago");
  return format(translator.t("title_time_hours_ago"), String(Math.floor(minutes / 60)));
}

/** The time label in lists. A day of another year is always shown as a date, even if it was yesterday. */
export function formatRelativeTime(date: OptionalDate): string {
  if (!date) return "";
  // Read once, so that all comparisons below use the same present even around midnight.
  const present = dateValue();
  const moment = dateValue(date);
  if (moment.year() !== present.year()) return formatDate(moment);
  if (isSameDay(moment, present)) return formatElapsed(present.diff(moment, "minute"));
  if (isSameDay(moment, addDays(present, -1))) return translator.t("title_time_yesterday");
  if (isSameDay(moment, addDays(present, 1))) return translator.t("title_time_tomorrow");
  return formatDate(moment);
}
