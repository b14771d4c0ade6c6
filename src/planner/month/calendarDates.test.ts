/*
 * Checks the month grid, the reading of dates and the comparisons between days against fixed day
 * keys.
 */
import { expect, test } from "vitest";
import { isGTE, page, parseDate, sameDate, sameMonth, toMarkingFormat, xdateToData } from "./calendarDates";

// With Monday first, 1 March 2015, a Sunday, has six days before it: 6 + 31 = 37 cells, so six
// weeks or 42 days.
test.each([
  ["2015-02-10", 0, 35, "2015-02-01", "2015-03-07"],
  ["2015-03-31", 0, 42, "2015-03-01", "2015-04-11"],
  ["2015-08-01", 0, 42, "2015-07-26", "2015-09-05"],
  ["2015-03-01", 1, 42, "2015-02-23", "2015-04-05"],
])("the page of %s, from weekday %i, has %i days from %s to %s", (date, firstDay, count, first, last) => {
  // The set drops repeated days, so the count fails if the grid holds a day twice.
  const days = page(date, firstDay).map(toMarkingFormat);
  expect([new Set(days).size, days[0], days.at(-1)]).toEqual([count, first, last]);
});

test("every form of a date is read as its local day", () => {
  const midnight = new Date(2025, 2, 5).getTime();
  const evening = new Date(2025, 2, 5, 23, 30);
  // The evening is a `Date`, which is cut to midnight.
  for (const form of [evening, "2025-03-05", { year: 2025, month: 3, day: 5 }, xdateToData(evening)])
    expect(parseDate(form)?.valueOf()).toBe(midnight);
  expect(isGTE("2025-03-05", evening)).toBe(true);
  expect(isGTE("2025-03-04", evening)).toBe(false);
});

test("a missing or unreadable date is the same as nothing", () => {
  expect([sameDate(undefined, Date.now()), sameMonth(Date.now(), null), sameDate("soon", "soon")]).not.toContain(true);
});
