/*
 * Checks lunar dates in three national calendars, the limits of the covered years, and the text in
 * a day's cell.
 */
import { expect, test } from "vitest";
import english from "@/locales/tables/en.json";
import { getLunarDate, getLunarLabel } from "./lunarDates";

// The same new year can fall on different days: in 2027 it is 6 February for CN and VN but 7
// February for KR. A negative month is a leap month.
test.each([
  ["US", "2000-01-01", 1999, 11, 25],
  ["US", "2001-05-23", 2001, -4, 1],
  ["CN", "2027-02-06", 2027, 1, 1],
  ["KR", "2027-02-07", 2027, 1, 1],
  ["VN", "2027-02-06", 2027, 1, 1],
  ["VN", "2030-02-02", 2030, 1, 1],
  ["CN", "2030-02-03", 2030, 1, 1],
  ["KR", "2012-04-21", 2012, -3, 1],
  ["VN", "2033-12-22", 2033, -11, 1],
  ["KR", "2050-12-31", 2050, 11, 18],
])("in %s, %s is the lunar %i/%i/%i", (country, day, y, m, d) => {
  expect(getLunarDate(day, country)?.lu).toEqual({ y, m, d });
});

test.each(["1999-12-31", "2051-01-01", "soon", ""])("%j has no lunar date", (day) => {
  expect(getLunarDate(day, "KR")).toBeUndefined();
});

// 1 December is lunar day 17 and still names its month, because it starts a Gregorian month.
test.each([
  ["2001-12-01", "Oct 17"],
  ["2001-12-04", "20"],
  ["2001-12-05", ""],
  ["2001-12-14", "30"],
  ["2001-12-15", "Nov 1"],
  ["2001-05-23", "Apr 1"],
  ["2000-01-06", "Slight Cold"],
  ["2000-01-21", "Great Cold"],
])("the cell of %s reads %j", (day, label) => {
  expect(getLunarLabel(day, "CN", (key) => english[key])).toBe(label);
});
