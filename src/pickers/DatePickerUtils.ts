import { addMonths } from "@/formats/dates/arithmetic";
import { type DateInput, type DateValue, dateValue, type OptionalDate } from "@/formats/dates/dateValue";
import { formatDate, formatTime } from "@/formats/dates/formatDate";
import { readDay, toDayText } from "./dayText";
import type { PickerConfigs } from "./getPickerConfigs";
import type { PickerSettings } from "./PickerSettings";

export const FIRST_YEAR = 1900;
export const LAST_YEAR = 2100;

export interface MonthDay {
  day: number;
  /** The day in the picker's digits. */
  dayString: string;
  date: string;
  disabled: boolean;
}

type Given = Pick<PickerSettings, "minimumDate" | "maximumDate" | "isGregorian" | "reverse"> & {
  configs: PickerConfigs;
};

const EASTERN_ZERO = 0x06f0;

const minuteOfDay = (date: DateInput) => dateValue(date).hour() * 60 + dateValue(date).minute();

/** Computes the months and days of a picker within its bounds. */
export class DatePickerUtils {
  readonly configs: PickerConfigs;
  /** Rows run from right to left. */
  readonly isReversed: boolean;
  /** The weekdays of the columns; 0 is Sunday. */
  readonly weekdays: readonly number[];
  private readonly isGregorian: boolean;
  private readonly firstDay?: string;
  private readonly lastDay?: string;

  constructor({ isGregorian = true, reverse = "unset", ...given }: Given) {
    this.isGregorian = isGregorian;
    this.isReversed = reverse === "unset" ? !isGregorian : reverse;
    this.weekdays = isGregorian ? [0, 1, 2, 3, 4, 5, 6] : [6, 0, 1, 2, 3, 4, 5];
    this.configs = given.configs;
    this.firstDay = readDay(given.minimumDate);
    this.lastDay = readDay(given.maximumDate);
  }

  toEnglish(text: string): string {
    return text.replace(/[\u06f0-\u06f9]/g, (digit) => String(digit.charCodeAt(0) - EASTERN_ZERO));
  }

  /** Converts a number to the digits that this picker shows. */
  toPersianNumber(value: number | string): string {
    if (this.isGregorian) return this.toEnglish(String(value));
    return String(value).replace(/\d/g, (digit) => String.fromCharCode(EASTERN_ZERO + Number(digit)));
  }

  getFormatedDate(date: DateInput = Date.now(), pattern = "YYYY/MM/DD"): string {
    return formatDate(date, pattern);
  }

  formatTime(date?: OptionalDate): string {
    return date ? formatTime(date) : "00:00";
  }

  /** Compares the times of day, to the minute. */
  validateTimeMinMax(date: DateInput, minimum?: OptionalDate, maximum?: OptionalDate): boolean {
    const minute = minuteOfDay(date);
    return !(minimum && minute < minuteOfDay(minimum)) && !(maximum && minute > minuteOfDay(maximum));
  }

  getMonthYearText(date: DateInput): string {
    const value = dateValue(date);
    return this.configs.monthYearFormat
      .replace("YYYY", this.toPersianNumber(value.year()))
      .replace("MMM", this.configs.monthNames[value.month()] ?? "");
  }

  /** Returns the day, or the nearest bound if it is outside. */
  withinBounds(date: DateInput): string {
    const day = toDayText(date);
    if (this.firstDay && day < this.firstDay) return this.firstDay;
    return this.lastDay && day > this.lastDay ? this.lastDay : day;
  }

  /** True only when none of the month's days can be chosen. */
  checkMonthDisabled(date: DateInput): boolean {
    return !dateValue(this.withinBounds(date)).isSame(date, "month");
  }

  /** The arrow that leads back to the allowed months is never disabled. */
  checkArrowMonthDisabled(date: DateInput, isPrevious: boolean): boolean {
    const neighbour = addMonths(date, isPrevious ? -1 : 1);
    const nearest = this.withinBounds(neighbour);
    return isPrevious ? neighbour.isBefore(nearest, "month") : neighbour.isAfter(nearest, "month");
  }

  checkYearDisabled(year: number, isNext: boolean): boolean {
    if (isNext) return year >= (this.lastDay ? Math.min(LAST_YEAR, dateValue(this.lastDay).year()) : LAST_YEAR);
    return year <= (this.firstDay ? Math.max(FIRST_YEAR, dateValue(this.firstDay).year()) : FIRST_YEAR);
  }

  validYear(date: DateInput, year: number): string {
    return this.withinBounds(dateValue(date).year(year));
  }

  /** Begins with `null` for each weekday before the first day of the month. */
  getMonthDays(date: DateInput): (MonthDay | null)[] {
    const first = dateValue(date).startOf("month");
    const days = Array.from({ length: first.daysInMonth() }, (_, index) => {
      const day = first.date(index + 1);
      return this.cellOf(day, this.withinBounds(day) !== toDayText(day));
    });
    return [...Array<null>(this.weekdays.indexOf(first.day())).fill(null), ...days];
  }

  /** Always six weeks, filled up with disabled days of the neighbouring months. The bounds do not apply. */
  cagendarGetMonthDays(date: DateInput): MonthDay[] {
    const first = dateValue(date).startOf("month");
    return Array.from({ length: 42 }, (_, index) => {
      const day = first.add(index - this.weekdays.indexOf(first.day()), "day");
      return this.cellOf(day, !day.isSame(first, "month"));
    });
  }

  private cellOf(day: DateValue, disabled: boolean): MonthDay {
    return { day: day.date(), dayString: this.toPersianNumber(day.date()), date: toDayText(day), disabled };
  }
}
