/*
 * Turns the value of a picker field into its display text, with the mode choosing between date,
 * month, time and minutes. Missing and unreadable values end as an empty text before the switch,
 * which therefore handles valid dates only.
 */
import { dateValue, type OptionalDate, parseDate } from "@/formats/dates/dateValue";
import { formatLocalDate, formatLocalDateTime, formatLocalMonthYear, formatTime } from "@/formats/dates/formatDate";
import { TIME_FORMAT } from "@/formats/dates/patterns";
import { assertNever } from "@/foundation/assertNever";
import { DatePickerMode, isTimeTextMode } from "./DatePickerMode";
import type { PickerSettings } from "./PickerSettings";

/** The `type` of a booking field that shows only the time of its value. */
const BOOKING_TIME_FIELD = 2;

/** Formats the value of a picker field; "" when there is none. */
export function formatFieldValue(
  value: OptionalDate,
  { mode = DatePickerMode.datepicker, type, zeroTitle }: Pick<PickerSettings, "mode" | "type" | "zeroTitle">,
): string {
  if (!value) return "";
  // In the time text modes a string holds just a time and has to be parsed with `TIME_FORMAT`.
  // Other values go to `dateValue` unparsed.
  const date = dateValue(isTimeTextMode(mode) && typeof value === "string" ? parseDate(value, TIME_FORMAT) : value);
  if (!date.isValid()) return "";
  switch (mode) {
    case DatePickerMode.calendar:
      return formatLocalDate(date);
    case DatePickerMode.calendarBooking:
      return type === BOOKING_TIME_FIELD ? formatTime(date) : formatLocalDate(date);
    case DatePickerMode.monthYear:
      return formatLocalMonthYear(date);
    case DatePickerMode.datepicker:
    case DatePickerMode.calendarTakeaway:
      return formatLocalDateTime(date);
    case DatePickerMode.time:
    case DatePickerMode.registerQueue:
      return formatTime(date);
    case DatePickerMode.time_minute:
      // With a `zeroTitle`, 10:00 gives that title and 10:05 gives "05"; without one, 10:00 gives
      // "00".
      return date.minute() === 0 && zeroTitle ? zeroTitle : date.format("mm");
    case DatePickerMode.number_only:
    case DatePickerMode.rentByHour:
    case DatePickerMode.rentOneNight:
    case DatePickerMode.rentManyDays:
    case DatePickerMode.holidayPayPicker:
      return "";
    default:
      return assertNever(mode);
  }
}
