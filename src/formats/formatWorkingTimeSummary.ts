/*
 * Builds the text for one day's opening hours, or a translated note if there are none.
 */
import { translator } from "@/locales/translator";

interface WorkingDay {
  is_close_date?: boolean;
  working_times?: readonly { start_time: string; end_time: string }[] | null;
}

/** The opening hours of one day, such as "09:00~12:00, 13:00~18:00". */
export function formatWorkingTimeSummary(day: WorkingDay | null | undefined): string {
  // Comes first, so a closed day reads as a day off even if it still has hours.
  if (day?.is_close_date) return translator.t("title_check_working_time_day_off");
  // Covers a missing day as well as missing, null and empty hours.
  if (!day?.working_times?.length) return translator.t("title_check_working_time_no_data");
  return day.working_times.map(({ start_time, end_time }) => `${start_time}~${end_time}`).join(", ");
}
