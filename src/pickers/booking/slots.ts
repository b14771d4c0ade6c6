/*
 * Holds the rules of the booking slots without any drawing: how a slot looks for the current
 * choice, and which times a press produces. Both work on `customData`, so the times that
 * `timesAfterPress` returns are what `getSlotStatus` later compares against.
 */
import { type DateValue, dateValue } from "@/formats/dates/dateValue";
import { formatTime, formatYmd, formatYmdHm } from "@/formats/dates/formatDate";
import { DatePickerMode } from "@/pickers/DatePickerMode";
import type { DatePickerState } from "@/pickers/datePickerState";
import type { PickerCustomData } from "@/pickers/PickerSettings";
import type { BookingSlot, BookingTableTimes } from "@/services/api/business/records";

export enum SlotStatus {
  Default,
  Selected,
  Disabled,
}

type SlotChoice = Pick<DatePickerState, "mode" | "selectedDate" | "customData">;

/**
 * A slot carries only a time, so the chosen day is put in front before it can be compared or added
 * to.
 */
const momentOf = (slot: BookingSlot, day: string): DateValue => dateValue(`${formatYmd(day)} ${slot.time}`);

export function getSlotStatus(slot: BookingSlot, { mode, selectedDate, customData }: SlotChoice): SlotStatus {
  if (!slot.can_book) return SlotStatus.Disabled;
  const start = customData?.startTime;
  if (!start) return SlotStatus.Default;
  const moment = momentOf(slot, selectedDate);
  // A rental marks just its starting slot. A booking marks both ends and all between: from 10:00
  // to 11:00, a 10:30 slot is selected too. Without an end, only the start matches.
  const isSelected =
    mode === DatePickerMode.rentByHour
      ? slot.time === formatTime(start)
      : !moment.isBefore(start) && !moment.isAfter(customData.endTime || start);
  return isSelected ? SlotStatus.Selected : SlotStatus.Default;
}

/** The service defines the length of a rental. For a booking, the user presses the first slot and then a later one. */
export function timesAfterPress(slot: BookingSlot, choice: SlotChoice, answer: BookingTableTimes): PickerCustomData {
  const { mode, selectedDate, customData } = choice;
  const moment = momentOf(slot, selectedDate);
  if (mode === DatePickerMode.rentByHour) {
    // The end may fall on the next day: 22:30 plus 120 minutes is 00:30.
    const end = moment.add(answer.table_use_time, "minute");
    return { ...customData, startTime: formatYmdHm(moment), endTime: formatYmdHm(end) };
  }
  const start = customData?.startTime;
  // Pressing 10:00 and then 12:00 completes the span. A third press, or one at or before the
  // start, begins a new span there.
  const completes = start && !customData.endTime && moment.isAfter(start);
  return {
    ...(completes ? { startTime: start, endTime: moment.toDate() } : { startTime: moment.toDate() }),
    bookingDistanceMinus: answer.booking_distance_minus,
    tableUseTime: answer.table_use_time,
  };
}
