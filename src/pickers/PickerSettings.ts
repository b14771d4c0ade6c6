import type { ComponentType, CSSProperties, ReactNode } from "react";
import type { OptionalDate } from "@/formats/dates/dateValue";
import type { DatePickerMode } from "./DatePickerMode";
import type { PickerOptions } from "./defaultPickerOptions";
import type { DayRange, RangeDisplayType } from "./month/dayRange";

export enum HolidayRepeat {
  ONCE = "ONCE",
  EVERY_YEAR = "EVERY_YEAR",
}

/** Additional choices in some modes. They are passed to the caller with the result. */
export interface PickerCustomData {
  startTime?: OptionalDate;
  endTime?: OptionalDate;
  bookingDistanceMinus?: number;
  tableUseTime?: number;
  repeatType?: HolidayRepeat;
  /** Whether to show the working time of the group `groupId` below the days. */
  hasCheckWorkingTime?: boolean;
  groupId?: string;
}

/** An item that the caller shows on a day. */
export interface DayItem {
  id: string;
  color: string;
}

/** Any value of the caller, which is returned with the result. */
type PickerTag = string | number;

type ResultHandler<Value> = (value: Value, type?: PickerTag, customData?: PickerCustomData) => void;

/** The number mode reports a number. The others report "YYYY-MM-DD", "HH:mm" or "YYYY-MM-DD HH:mm". */
export type ModeAndResult =
  | { mode: DatePickerMode.number_only; onTimePickerChange?: ResultHandler<number> }
  | { mode?: Exclude<DatePickerMode, DatePickerMode.number_only>; onTimePickerChange?: ResultHandler<string> };

export type PickerSettings = ModeAndResult & {
  isMultiple?: boolean;
  /** A date, or "HH:mm" in the modes `time` and `time_minute`. */
  selected?: OptionalDate;
  rangeSelected?: { fromDate?: OptionalDate; toDate?: OptionalDate };
  /** Both bounds are whole days and inclusive. They do not limit the time. */
  minimumDate?: OptionalDate;
  maximumDate?: OptionalDate;
  /** False for Extended Arabic-Indic digits and weeks that begin on Saturday. The dates are Gregorian all the same. */
  isGregorian?: boolean;
  /** Whether rows run from right to left; "unset" is the opposite of `isGregorian`. */
  reverse?: boolean | "unset";
  minuteInterval?: number;
  onMultiplePickerChange?(range: DayRange, customData?: PickerCustomData): void;
  closeModalInProps?(isCancelled: boolean): void;
  /** Whether the picker stays open after a choice. */
  needKeepModal?: boolean;
  type?: PickerTag;
  productId?: string;
  businessId?: string;
  customData?: PickerCustomData;

  /** The text for the value 0 of a minute or number wheel. Without it, a single wheel does not offer 0. */
  zeroTitle?: string;
  minutesArrayLength?: number;
  initNumberValue?: number;
  /** Without it, the number mode has no buttons, and reports the value whenever the wheel stops. */
  hasNumberOnlyFooter?: boolean;
  onCustomDisplay?(value: number, mode: DatePickerMode): string;

  /** The planner's variant of the month view. Its texts depend on `isTask`. */
  isCagendarSelect?: boolean;
  isTask?: boolean;
  /** A hook that returns the items of a "YYYY-MM-DD" day, which are shown as dots and a count. */
  useDayItems?(day: string): readonly DayItem[];

  headerComponent?: ReactNode;
  headerTitle?: string;
  subHeader?: ReactNode;
  /** Drawn below each day. */
  subDay?: ComponentType<{ dayType: RangeDisplayType; fontWeight: number }>;
  buttonSelect?: string;
  disableDateChange?: boolean;
  options?: Partial<PickerOptions>;
  style?: CSSProperties;
};
