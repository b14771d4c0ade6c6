import { translator } from "@/locales/translator";
import type { OptionalDate } from "./dateValue";
import { formatDate, formatTime, formatYmd, formatYmdHm } from "./formatDate";
import { getWeekday, getWeekdayShortName } from "./weekdays";

/** Returns "12/31 (Wed)"; `withTime` adds the time on a second line. */
export function formatBookingDate(date: OptionalDate, withTime = false): string {
  if (!date) return "-";
  const weekday = getWeekdayShortName(translator.t, getWeekday(date));
  const day = `${formatDate(date, translator.t("app_date_MMDD"))} (${weekday})`;
  return withTime ? `${day}\n${formatTime(date)}` : day;
}

/** Combines a day with an "HH:mm" time, in `DATE_TIME_FORMAT`. */
export const joinDateAndTime = (date: OptionalDate, time: string | null | undefined): string | undefined =>
  date && time ? formatYmdHm(`${formatYmd(date)} ${time}`) : undefined;
