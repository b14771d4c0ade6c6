/*
 * Computes the rows of the hour and minute wheels from the picker's mode and settings.
 */
import { DatePickerMode } from "@/pickers/DatePickerMode";
import type { PickerSettings } from "@/pickers/PickerSettings";

export const HOURS = Array.from({ length: 24 }, (_, hour) => hour);

export const showsMinutesAlone = (mode: DatePickerMode | undefined): boolean =>
  mode === DatePickerMode.time_minute || mode === DatePickerMode.number_only;

/** The values of the minute wheel, which is also the wheel of the number mode. */
export function getMinuteValues({ mode, minuteInterval = 1, minutesArrayLength = 60, zeroTitle }: PickerSettings) {
  // An interval of 2.5 becomes 2, and one below 1 becomes 1, so the division below never has a
  // zero step.
  const step = minuteInterval >= 1 ? Math.floor(minuteInterval) : 1;
  const length = mode === DatePickerMode.number_only ? minutesArrayLength : 60;
  // With an interval of 15, a lone wheel without a title for zero holds 15, 30, 45, 60; otherwise
  // it starts at 0 and ends at 45.
  const first = showsMinutesAlone(mode) && !zeroTitle ? step : 0;
  return Array.from({ length: Math.ceil(length / step) }, (_, index) => first + index * step);
}
