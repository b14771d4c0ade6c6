/*
 * Words the length of a stay: in hours and minutes for hourly rentals, in nights for the other
 * rent modes and in days for the rest.
 */
import { dayCount } from "@/formats/dates/arithmetic";
import { type DateInput, dateValue } from "@/formats/dates/dateValue";
import { format } from "@/foundation/format";
import type { Translate } from "@/locales/translator";
import { DatePickerMode, isRentMode } from "@/pickers/DatePickerMode";

export function formatStayLength(from: DateInput, to: DateInput, mode: DatePickerMode, t: Translate): string {
  if (mode !== DatePickerMode.rentByHour) {
    const unit = t(isRentMode(mode) ? "title_business_hotel_night_amount" : "title_app_day_amount");
    return format(unit, dayCount(from, to));
  }
  const length = dateValue(to).diff(from, "minute");
  // 150 minutes give 2 hours and 30 minutes. 45 minutes name no hours, and 120 name no minutes.
  const hours = Math.floor(length / 60);
  const minutes = length % 60;
  if (hours === 0) return format(t("title_app_amount_minute"), minutes);
  if (minutes === 0) return format(t("title_app_amount_hour"), hours);
  return format(t("title_app_amount_hour_time"), hours, minutes);
}
