/*
 * Builds the picker's starting state from the settings and changes it through a reducer. Days are
 * kept as text, and the wheels as plain numbers beside them. `createDatePickerState` runs first
 * and settles which day and time to begin with; after that, `pressDay` is the action that changes
 * the selected day, while `set` covers the rest.
 */
import { addDays } from "@/formats/dates/arithmetic";
import { dateValue, parseDate } from "@/formats/dates/dateValue";
import { TIME_FORMAT } from "@/formats/dates/patterns";
import { assertNever } from "@/foundation/assertNever";
import { DatePickerMode, isGridAndWheelMode, isSlotMode, isTimeTextMode, isWheelOnlyMode } from "./DatePickerMode";
import { getToday, readDay, toDayText } from "./dayText";
import { completeRange, type DayRange, rangeAfterPress } from "./month/dayRange";
import type { PickerCustomData, PickerSettings } from "./PickerSettings";
import { getMinuteValues } from "./time/wheelValues";

export interface DatePickerState {
  mode: DatePickerMode;
  isMultiple: boolean;
  /** The focused day, which also determines the month that is shown. */
  activeDate: string;
  selectedDate: string;
  selectedDateRange?: DayRange;
  /** The selected values of the two wheels. */
  hour: number;
  /**
   * In the number mode this holds the chosen number.
   */
  minute: number;
  /** The last pressed booking slot, as "HH:mm". */
  slotTime?: string;
  customData?: PickerCustomData;
}

export type DatePickerAction =
  | ({ type: "set" } & Partial<Pick<DatePickerState, "activeDate" | "hour" | "minute" | "slotTime" | "customData">>)
  | { type: "pressDay"; day: string };

/**
 * Takes the first of `selected` and `minimumDate` that can be read as a day. A text such as
 * "09:30" has no day, so the time modes parse it beforehand.
 */
function startingMoment({ mode = DatePickerMode.datepicker, selected, minimumDate }: PickerSettings) {
  const given = isTimeTextMode(mode) && typeof selected === "string" ? parseDate(selected, TIME_FORMAT) : selected;
  return dateValue([given, minimumDate].find(readDay));
}

/** Returns the first time that the wheels offer and that is not before the selected one. */
function startingTime(settings: PickerSettings): { hour: number; minute: number; isNextDay?: boolean } {
  const moment = startingMoment(settings);
  const values = getMinuteValues(settings);
  const minute =
    settings.mode === DatePickerMode.number_only
      ? values.find((value) => value === settings.initNumberValue)
      : values.find((value) => value >= moment.minute());
  if (minute !== undefined) return { hour: moment.hour(), minute };
  // No minute is left in this hour, so the next one begins. If the wheel offers 0, 15, 30 and 45,
  // then 10:50 becomes 11:00, and 23:50 becomes 00:00 of the next day.
  const hour = (moment.hour() + 1) % 24;
  return { hour, minute: values[0] ?? 0, isNextDay: hour === 0 };
}

export function createDatePickerState(settings: PickerSettings): DatePickerState {
  const { mode = DatePickerMode.datepicker, isMultiple = false, selected, rangeSelected, customData } = settings;
  const selectedDateRange = rangeSelected && completeRange(rangeSelected);
  const { hour, minute, isNextDay } = startingTime(settings);
  // Modes without a choice of day start from today, whatever `selected` says.
  const choosesDay = !isWheelOnlyMode(mode) && mode !== DatePickerMode.registerQueue;
  const wanted = (choosesDay && (readDay(selected) ?? selectedDateRange?.fromDate)) || getToday();
  // The day moves along with a time past midnight only where both are chosen together.
  const day = isNextDay && isGridAndWheelMode(mode) ? toDayText(addDays(wanted, 1)) : wanted;
  return {
    mode,
    isMultiple: isMultiple && choosesDay && mode !== DatePickerMode.monthYear,
    activeDate: day,
    selectedDate: day,
    selectedDateRange,
    hour,
    minute,
    customData,
  };
}

function pressDay(state: DatePickerState, day: string): DatePickerState {
  // Slots belong to one day, so another day discards the slot and its times. Pressing the same day
  // again keeps them.
  const leavesSlots = isSlotMode(state.mode) && day !== state.selectedDate;
  return {
    ...state,
    activeDate: day,
    selectedDate: day,
    selectedDateRange: state.isMultiple ? rangeAfterPress(state.selectedDateRange, day, state.mode) : undefined,
    ...(leavesSlots && { slotTime: undefined, customData: {} }),
  };
}

export function datePickerReducer(state: DatePickerState, action: DatePickerAction): DatePickerState {
  switch (action.type) {
    case "set": {
      // `type` is taken out so that it does not end up in the state. A key that is present with
      // undefined still overwrites, which is how `slotTime` gets cleared.
      const { type: _type, ...changes } = action;
      return { ...state, ...changes };
    }
    case "pressDay":
      return pressDay(state, action.day);
    default:
      return assertNever(action);
  }
}
