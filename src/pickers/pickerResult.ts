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
  if (mode === DatePickerMode.rentByHour) return !customData?.startTime || !customData.endTime;
  return mode === DatePickerMode.calendarBooking && !customData?.startTime;
}

/** The minute wheel alone offers 60, which is the next full hour. */
const wheelTime = ({ hour, minute }: DatePickerState) =>
  `${pad2((hour + Math.floor(minute / 60)) % 24)}:${pad2(minute % 60)}`;

/** What a single picker has chosen, in the form of its mode. */
function getResultText(state: DatePickerState): string {
  const day = formatDate(state.selectedDate, DATE_FORMAT);
  switch (state.mode) {
    case DatePickerMode.datepicker:
    case DatePickerMode.calendarTakeaway:
    case DatePickerMode.registerQueue:
      return `${day} ${wheelTime(state)}`;
    case DatePickerMode.calendarBooking:
      return `${day} ${state.slotTime ?? formatTime(state.customData?.startTime)}`;
    case DatePickerMode.time:
    case DatePickerMode.time_minute:
    case DatePickerMode.number_only:
      return wheelTime(state);
    case DatePickerMode.monthYear:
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

/** Closes first, so that whatever the caller opens in answer is not closed with the picker. */
export function reportChoice(settings: PickerSettings, state: DatePickerState): void {
  const { isMultiple, selectedDateRange, customData, mode } = state;
  if (isMultiple || isSlotMode(mode) || !settings.needKeepModal) settings.closeModalInProps?.(false);
  if (isMultiple && selectedDateRange) settings.onMultiplePickerChange?.(selectedDateRange, customData);
  else if (settings.mode === DatePickerMode.number_only)
    settings.onTimePickerChange?.(state.minute, settings.type, customData);
  else settings.onTimePickerChange?.(getResultText(state), settings.type, customData);
}
