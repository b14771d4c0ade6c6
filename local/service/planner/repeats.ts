/*
 * Turns the repeat fields of a request into a rule and works out the dates on which an item occurs
 * again. readRule keeps the wire names, so a rule can be spread straight into a record.
 * furtherDates walks from the start in steps of the interval, asks for the matching days of each
 * step and stops at the count, the last day or the step limit. Days are whole numbers until the
 * end, when they are turned back into moments in the caller's zone.
 */
import type { Fields } from "@local/service/http/Fields";
import { Refusal } from "@local/service/http/Refusal";
import { DAY_MS, dayOf, fromClock, toClock, toTimeText, type Zone } from "./days";

export type Rule = ReturnType<typeof readRule>;

/** The first and the last moment of an item. */
export interface Dates {
  from: number;
  to: number;
}

const MOST_ITEMS = 1000;
/** Ends the search when a rule never matches a day, such as the 31st of every twelfth month from February on. */
const MOST_STEPS = 10_000;
/**
 * The day number of 1 January 9999. No occurrence starts later, and a rule with a count has no
 * other last day.
 */
const LAST_DAY = Date.UTC(9999, 0) / DAY_MS;

const YEARS_WITHOUT_AN_END = new Map([
  ["EVERY_DAY", 1],
  ["EVERY_WEEK", 10],
  ["EVERY_MONTH", 12],
  ["EVERY_YEAR", 15],
]);

/**
 * A missing or null field reads as an empty list, which later means the start's own day or month.
 */
function readNumbers(body: Fields, name: string): number[] {
  const numbers = body.all()[name] ?? [];
  if (Array.isArray(numbers) && numbers.every(Number.isInteger)) return numbers;
  throw new Refusal(400, `The field "${name}" must list whole numbers.`);
}

export function readRule(body: Fields) {
  const text = (name: string) => (body.has(name) ? body.text(name) : null);
  const integer = (name: string) => (body.has(name) ? body.integer(name) : null);
  return {
    repeat_type: text("repeat_type") ?? "CANNOT_REPEAT",
    repeat_interval: integer("repeat_interval"),
    repeat_end_type: text("repeat_end_type"),
    repeat_count: integer("repeat_count"),
    repeat_until: body.has("repeat_until") ? toTimeText(body.time("repeat_until")) : null,
    is_repeat_forever: body.flag("is_repeat_forever"),
    /** Weekdays, counted from 0 for Monday. */
    repeat_weekday: readNumbers(body, "repeat_weekday"),
    repeat_monthday: readNumbers(body, "repeat_monthday"),
    repeat_month: readNumbers(body, "repeat_month"),
    repeat_setpos: integer("repeat_setpos"),
    repeat_option: text("repeat_option"),
  };
}

export const repeats = (rule: Rule): boolean => YEARS_WITHOUT_AN_END.has(rule.repeat_type);

/**
 * The ascending order matters: furtherDates cuts the list at the count and must drop the latest
 * days. Duplicates would yield the same date twice.
 */
const listedOr = (listed: number[], own: number) =>
  listed.length > 0 ? [...new Set(listed)].sort((one, other) => one - other) : [own];

/** Returns an empty list when the month does not have that day. */
function dayIn(year: number, month: number, dayOfMonth: number): number[] {
  // Date.UTC carries surplus months into the next year, which the callers rely on, and surplus
  // days into the next month. 31 February 2026 becomes 3 March, and since 3 is not 31 the day is
  // left out.
  const time = Date.UTC(year, month, dayOfMonth);
  return new Date(time).getUTCDate() === dayOfMonth ? [time / DAY_MS] : [];
}

/** Returns the rule's days in the day, week, month or year that comes `step` of those units after the start. */
function daysOfStep(rule: Rule, startDay: number, step: number): number[] {
  const start = new Date(startDay * DAY_MS);
  const [year, month, dayOfMonth] = [start.getUTCFullYear(), start.getUTCMonth(), start.getUTCDate()];
  if (rule.repeat_type === "EVERY_WEEK") {
    // getUTCDay counts from Sunday, the rule from Monday: Wednesday turns from 3 into 2.
    const weekday = (start.getUTCDay() + 6) % 7;
    // Subtracting the weekday gives the Monday of the start's week, so steps count calendar weeks
    // and not spans of seven days from the start.
    return listedOr(rule.repeat_weekday, weekday).map((each) => startDay - weekday + 7 * step + each);
  }
  if (rule.repeat_type === "EVERY_MONTH") {
    const listed = rule.repeat_option === "REPEAT_MONTH_OPTION_3" ? rule.repeat_monthday : [];
    return listedOr(listed, dayOfMonth).flatMap((each) => dayIn(year, month + step, each));
  }
  if (rule.repeat_type === "EVERY_YEAR") {
    const listed = rule.repeat_option === "REPEAT_YEAR_OPTION_3" ? rule.repeat_month : [];
    // Months are listed from 1 but Date counts them from 0, hence the 1 added to the start's month
    // and taken off again here.
    return listedOr(listed, month + 1).flatMap((each) => dayIn(year + step, each - 1, dayOfMonth));
  }
  return [startDay + step];
}

function lastDayOf(rule: Rule, startDay: number, zone: Zone): number {
  // A count takes precedence over an end date, and an end date over the default number of years.
  if (rule.repeat_count !== null) return LAST_DAY;
  if (rule.repeat_until !== null) return dayOf(Date.parse(rule.repeat_until), zone);
  const start = new Date(startDay * DAY_MS);
  return start.setUTCFullYear(start.getUTCFullYear() + (YEARS_WITHOUT_AN_END.get(rule.repeat_type) ?? 0)) / DAY_MS;
}

/** The dates of the occurrences after the first. They keep its time of day across daylight saving changes. */
export function furtherDates(rule: Rule, head: Dates, zone: Zone): Dates[] {
  if (!repeats(rule)) return [];
  const startDay = dayOf(head.from, zone);
  const lastDay = Math.min(lastDayOf(rule, startDay, zone), LAST_DAY);
  // The count includes the first item: 3 gives two further dates, 5000 gives 999, and 0 or 1 gives
  // none.
  const count = Math.max(0, Math.min(rule.repeat_count ?? MOST_ITEMS, MOST_ITEMS) - 1);
  // An interval of 0 would look at the same step again and again.
  const interval = Math.max(1, rule.repeat_interval ?? 1);

  const days: number[] = [];
  for (let step = 0; step < MOST_STEPS && days.length < count; step++) {
    // Step 0 is searched too, since the start's own week, month or year may hold later listed
    // days. The start and the days before it are dropped.
    const found = daysOfStep(rule, startDay, step * interval).filter((day) => day > startDay);
    days.push(...found.filter((day) => day <= lastDay));
    if (found.some((day) => day >= lastDay)) break;
  }
  // The shift is made on the local clock reading, not on the moment itself. Start and end move by
  // the same number of days.
  const move = (time: number, day: number) => fromClock(toClock(time, zone) + (day - startDay) * DAY_MS, zone);
  // One step can find more days than are still needed, so the surplus is cut off here.
  return days.slice(0, count).map((day) => ({ from: move(head.from, day), to: move(head.to, day) }));
}
