/*
 * Tells whether a picker's choice is complete, turns it into a text and hands it to the callbacks
 * in the settings. `reportChoice` does not consult `canSelect` or `lacksSlot`, so a caller that
 * needs a complete choice asks them first.
 */
import { formatDate, formatTime } from "@/formats/dates/formatDate";
import { DATE_FORMAT } from "@/formats/dates/patterns";
import { pad2 } from "@/formats/numbers";
import { assertNever } from "@/foundation/assertNever";
import { DatePickerMode, isSlotMode } from "./DatePickerMode";
import type { DatePickerState } from "./datePickerState";
import type { PickerSettings } from "./PickerSettings";

export const canSelect = ({ mode, isMultiple, selectedDateRange }: DatePickerState): boolean =>
  !(isMultiple || mode === DatePickerMode.holidayPayPicker) || selectedDateRange !== undefined;

export function lacksSlot({ mode, customData }: DatePickerState): boolean {
  // A rental by the hour needs both ends, a booking only its start, and the other modes lack
  // nothing. An empty text counts as missing.
  if (mode === DatePickerMode.rentByHour) return !customData?.startTime || !customData.endTime;
  return mode === DatePickerMode.calendarBooking && !customData?.startTime;
}

/** A single minute wheel may have the value 60, which is the next full hour. */
const wheelTime = ({ hour, minute }: DatePickerState) =>
  `${pad2((hour + Math.floor(minute / 60)) % 24)}:${pad2(minute % 60)}`;

/** Returns the chosen value in the format of the picker's mode. */
function getResultText(state: DatePickerState): string {
  const day = formatDate(state.selectedDate, DATE_FORMAT);
  switch (state.mode) {
    case DatePickerMode.datepicker:
    case DatePickerMode.calendarTakeaway:
    case DatePickerMode.registerQueue:
      // The day is used as it stands: when 23:58 is rounded up, the state already holds the next
      // day. `wheelTime` only wraps hour 24 to 00.
      return `${day} ${wheelTime(state)}`;
    case DatePickerMode.calendarBooking:
      return `${day} ${state.slotTime ?? formatTime(state.customData?.startTime)}`;
    case DatePickerMode.time:
    case DatePickerMode.time_minute:
    case DatePickerMode.number_only:
      return wheelTime(state);
    case DatePickerMode.monthYear:
      // The month page sets `activeDate`, not the selected day.
      return formatDate(state.activeDate, DATE_FORMAT);
    case DatePickerMode.calendar:
    case DatePickerMode.rentByHour:
    case DatePickerMode.rentOneNight:
    case DatePickerMode.rentManyDays:
    case DatePickerMode.holidayPayPicker:
      return day;
    default:
      return assertNever(state.mode);
  }
}

/** Closes the picker before reporting, so that a modal that the caller then opens is not closed with it. */
export function reportChoice(settings: PickerSettings, state: DatePickerState): void {
  const { isMultiple, selectedDateRange, customData, mode } = state;
  if (isMultiple || isSlotMode(mode) || !settings.needKeepModal) settings.closeModalInProps?.(false);
  // A range goes to its own callback. With `number_only` the bare number is passed: 90 stays 90,
  // where the text for hour 0 would be "01:30".
  if (isMultiple && selectedDateRange) settings.onMultiplePickerChange?.(selectedDateRange, customData);
  else if (settings.mode === DatePickerMode.number_only)
    settings.onTimePickerChange?.(state.minute, settings.type, customData);
  else settings.onTimePickerChange?.(getResultText(state), settings.type, customData);
}
