/*
 * Turns a local day into its lunar date and into the short label of its cell. The country selects
 * a calendar, whose packed month table is unpacked once into a running list of months with their
 * first days. A day is then found by comparing whole day numbers, and its solar term is read from
 * a second packed table. The label is built from that result, with a solar term taking precedence
 * over the lunar day.
 */
import { dateValue, type OptionalDate } from "@/formats/dates/dateValue";
import { format } from "@/foundation/format";
import { getMyCountry } from "@/foundation/storage/profile";
import type { TextKey, Translate } from "@/locales/translator";
import { CHINESE_CALENDAR, KOREAN_CALENDAR, type LunarCalendar, VIETNAMESE_CALENDAR } from "./lunarCalendars";
import { SOLAR_TERMS } from "./solarTerms";

export interface LunarDate {
  /** The lunar date. A leap month has the negative number of the month before it. */
  lu: { y: number; m: number; d: number };
  /** The solar term that begins on this day. */
  s?: string;
  /** The length of the lunar month; only on its last day. */
  dc?: number;
}

/**
 * `firstDay` is a day number as `dayNumber` returns it, and `length` is 29 or 30.
 */
interface LunarMonth {
  year: number;
  month: number;
  firstDay: number;
  length: number;
}

/**
 * Also the origin for positions in both packed tables: the terms start in January of this year,
 * the months one lunar year earlier.
 */
const FIRST_YEAR = 2000;
const LAST_YEAR = 2050;

/** Counted in UTC, where every day has 24 hours. */
const dayNumber = (year: number, monthIndex: number, day: number) => Date.UTC(year, monthIndex, day) / 86_400_000;

function unpackMonths({ months }: LunarCalendar): LunarMonth[] {
  const unpacked: LunarMonth[] = [];
  // The lunar year 1999 began on 16 February 1999. It is needed because 1 January 2000 still
  // belongs to it. All later first days are sums from here, so one wrong length would shift every
  // month after it.
  let firstDay = dayNumber(1999, 1, 16);
  for (const [index, digits] of (months.match(/.{5}/g) ?? []).entries()) {
    const bits = Number.parseInt(digits, 16);
    // Five hexadecimal digits describe a year. The bits from 13 up give the month that a leap
    // month follows, or 0 for none.
    const beforeLeap = bits >> 13;
    const numbers = Array.from({ length: 12 }, (_, place) => place + 1);
    // With 4 the order becomes 1, 2, 3, 4, -4, 5 and so on, thirteen months in all.
    if (beforeLeap) numbers.splice(beforeLeap, 0, -beforeLeap);
    for (const [place, month] of numbers.entries()) {
      // Bit 12 belongs to the first month of the year and bit 0 to the thirteenth; a set bit means
      // 30 days.
      const length = 29 + ((bits >> (12 - place)) & 1);
      unpacked.push({ year: FIRST_YEAR - 1 + index, month, firstDay, length });
      firstDay += length;
    }
  }
  return unpacked;
}

const monthsByCalendar = new Map<LunarCalendar, LunarMonth[]>();

/**
 * Relies on the months being in ascending order. A day after the last month would still get that
 * month, so the caller must check the year first.
 */
function findMonth(calendar: LunarCalendar, day: number): LunarMonth | undefined {
  const months = monthsByCalendar.get(calendar) ?? unpackMonths(calendar);
  monthsByCalendar.set(calendar, months);
  return months.findLast(({ firstDay }) => firstDay <= day);
}

/**
 * One hexadecimal digit per month holds two delays of 0 to 3 days: the upper two bits for the
 * first term, the lower two for the second. In January, a 6 gives 5 + 1 = 6 and 19 + 2 = 21.
 */
function findTerm({ terms }: LunarCalendar, year: number, monthIndex: number, day: number): string | undefined {
  const bits = Number.parseInt(terms.charAt((year - FIRST_YEAR) * 12 + monthIndex), 16);
  const ofMonth = SOLAR_TERMS.slice(monthIndex * 2, monthIndex * 2 + 2);
  return ofMonth.find(([, earliestDay], isSecond) => earliestDay + (isSecond ? bits & 3 : bits >> 2) === day)?.[0];
}

/**
 * Any other country, or none, gets the Chinese calendar.
 */
function calendarOf(country: string | null | undefined): LunarCalendar {
  if (country === "KR") return KOREAN_CALENDAR;
  return country === "VN" ? VIETNAMESE_CALENDAR : CHINESE_CALENDAR;
}

/** Returns the lunar date of a local day in the country's calendar; nothing before 2000 and after 2050. */
export function getLunarDate(date: OptionalDate, country = getMyCountry()): LunarDate | undefined {
  if (!date) return undefined;
  const value = dateValue(date);
  const year = value.year();
  if (!value.isValid() || year < FIRST_YEAR || year > LAST_YEAR) return undefined;

  const calendar = calendarOf(country);
  const day = dayNumber(year, value.month(), value.date());
  const month = findMonth(calendar, day);
  if (!month) return undefined;
  const d = day - month.firstDay + 1;
  return {
    lu: { y: month.year, m: month.month, d },
    s: findTerm(calendar, year, value.month(), value.date()),
    dc: d === month.length ? d : undefined,
  };
}

/** The label beside a day's number; "" for most days. */
export function getLunarLabel(day: string, country: string | undefined, t: Translate): string {
  // `day` must be "YYYY-MM-DD", since its ending is tested below.
  const lunar = getLunarDate(day, country);
  if (!lunar) return "";
  const termLabel = SOLAR_TERMS.find(([name]) => name === lunar.s)?.[2];
  if (termLabel) return t(termLabel);
  const { m, d } = lunar.lu;
  // The sign is dropped for the name, so a leap month reads like the month before it.
  if (d === 1 || day.endsWith("-01"))
    return format(t(`title_cagendar_date_month_names_short_${Math.abs(m)}` as TextKey), d);
  // `dc` is set on the last day of the month only, so 29 appears in a short month and 30 in a long
  // one.
  return d === 10 || d === 20 || d === lunar.dc ? String(d) : "";
}
