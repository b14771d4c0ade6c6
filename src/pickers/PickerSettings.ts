import type { ComponentType, CSSProperties, ReactNode } from "react";
import type { OptionalDate } from "@/formats/dates/dateValue";
import type { DatePickerMode } from "./DatePickerMode";
import type { PickerOptions } from "./defaultPickerOptions";
import type { DayRange, RangeDisplayType } from "./month/dayRange";

export enum HolidayRepeat {
  ONCE = "ONCE",
  EVERY_YEAR = "EVERY_YEAR",
}

/** What some modes choose beside the day. It goes back to the caller with the result. */
export interface PickerCustomData {
  startTime?: OptionalDate;
  endTime?: OptionalDate;
  bookingDistanceMinus?: number;
  tableUseTime?: number;
  repeatType?: HolidayRepeat;
  /** Shows the working time of the group `groupId` under the grid. */
  hasCheckWorkingTime?: boolean;
  groupId?: string;
}

/** Something that the caller has planned on a day. */
export interface DayItem {
  id: string;
  color: string;
}

/** Any mark of the caller's; it is handed back with the result. */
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
  /** Bounds are whole days, both included. They do not limit the time. */
  minimumDate?: OptionalDate;
  maximumDate?: OptionalDate;
  /** False shows Extended Arabic-Indic digits and begins the week on Saturday. The dates stay what they are. */
  isGregorian?: boolean;
  /** Whether rows run from right to left; "unset" is the opposite of `isGregorian`. */
  reverse?: boolean | "unset";
  minuteInterval?: number;
  onMultiplePickerChange?(range: DayRange, customData?: PickerCustomData): void;
  closeModalInProps?(isCancelled: boolean): void;
  /** A single choice leaves the picker open. */
  needKeepModal?: boolean;
  type?: PickerTag;
  productId?: string;
  businessId?: string;
  customData?: PickerCustomData;

  /** Shown for the value 0 of a minute or number wheel. Without it, such a wheel alone does not offer 0. */
  zeroTitle?: string;
  minutesArrayLength?: number;
  initNumberValue?: number;
  /** Without it the number mode has no buttons, and reports whenever its wheel rests. */
  hasNumberOnlyFooter?: boolean;
  onCustomDisplay?(value: number, mode: DatePickerMode): string;

  /** The planner's variant of the month view; `isTask` chooses its wording. */
  isCagendarSelect?: boolean;
  isTask?: boolean;
  /** A hook that reads what is planned on a "YYYY-MM-DD" day. The grid shows it as dots and a count. */
  useDayItems?(day: string): readonly DayItem[];

  headerComponent?: ReactNode;
  headerTitle?: string;
  subHeader?: ReactNode;
  /** Drawn under each cell of the grid. */
  subDay?: ComponentType<{ dayType: RangeDisplayType; fontWeight: number }>;
  buttonSelect?: string;
  disableDateChange?: boolean;
  options?: Partial<PickerOptions>;
  style?: CSSProperties;
};
