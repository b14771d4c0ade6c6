import { addMonths } from "@/formats/dates/arithmetic";
import { type DateInput, dateValue, type OptionalDate } from "@/formats/dates/dateValue";
import { readDay, toDayText } from "./dayText";
import type { PickerConfigs } from "./getPickerConfigs";

export const FIRST_YEAR = 1900;
export const LAST_YEAR = 2100;

export interface MonthDay {
  day: number;
  date: string;
  disabled: boolean;
}

/** The months and days of one picker, as far as its bounds allow them. */
export class DatePickerUtils {
  readonly configs: PickerConfigs;
  private readonly firstDay?: string;
  private readonly lastDay?: string;

  constructor(given: { configs: PickerConfigs; minimumDate?: OptionalDate; maximumDate?: OptionalDate }) {
    this.configs = given.configs;
    this.firstDay = readDay(given.minimumDate);
    this.lastDay = readDay(given.maximumDate);
  }

  getMonthYearText(date: DateInput): string {
    const value = dateValue(date);
    return this.configs.monthYearFormat
      .replace("YYYY", String(value.year()))
      .replace("MMM", this.configs.monthNames[value.month()] ?? "");
  }

  /** The day itself, or the bound that it lies beyond. */
  withinBounds(date: DateInput): string {
    const day = toDayText(date);
    if (this.firstDay && day < this.firstDay) return this.firstDay;
    return this.lastDay && day > this.lastDay ? this.lastDay : day;
  }

  /** True only when none of the month's days can be chosen. */
  checkMonthDisabled(date: DateInput): boolean {
    return !dateValue(this.withinBounds(date)).isSame(date, "month");
  }

  /** The arrow that leads back towards the bounds always works. */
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

  /** Begins with an empty cell for each weekday before the first, counted from Sunday. */
  getMonthDays(date: DateInput): (MonthDay | null)[] {
    const first = dateValue(date).startOf("month");
    const days = Array.from({ length: first.daysInMonth() }, (_, index) => {
      const day = toDayText(first.date(index + 1));
      return { day: index + 1, date: day, disabled: this.withinBounds(day) !== day };
    });
    return [...Array<null>(first.day()).fill(null), ...days];
  }
}
