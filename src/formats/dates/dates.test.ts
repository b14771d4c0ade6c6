/*
 * Runs the date helpers in New York's time zone, where days of 23 and 25 hours and UTC texts that
 * fall on another local day give known results. Tables pair inputs with expected results; single
 * tests cover local day limits, missing dates and a change of language. Tests whose result depends
 * on the present set the clock themselves. The time zone lasts for the whole file, while clock and
 * language are put back after each test.
 */
import { afterAll, afterEach, beforeAll, describe, expect, test, vi } from "vitest";
import { translator } from "@/locales/translator";
import { addDays, addMonths, addYears, dayCount, dayDiff, endOfDay, startOfMonth } from "./arithmetic";
import { formatBookingDate, joinDateAndTime } from "./bookingDates";
import { isBeforeMinute, isSameDay, isSameOrAfterDay, isSaturday, isSunday, isTimeInRange } from "./comparisons";
import { getTimezoneOffsetHours, parseDate, toMillis } from "./dateValue";
import { formatLocalDate, formatLocalDateTime, formatYmd, formatYmdHm } from "./formatDate";
import { formatRelativeTime } from "./formatRelativeTime";
import { TIME_FORMAT } from "./patterns";

// In 2025 New York's clocks went forward on 9 March and back on 2 November.
beforeAll(() => void vi.stubEnv("TZ", "America/New_York"));
afterAll(() => void vi.unstubAllEnvs());
// A fixed clock or the Korean language would otherwise reach later tests, which expect English
// patterns.
afterEach(async () => {
  vi.useRealTimers();
  await translator.changeLanguage("en");
});

describe("calendar steps", () => {
  // The first two rows fail if a day is taken as 24 hours: 8 March 23:30 would become 10 March
  // 00:30, and 2 November 00:30 would become 23:30 of the same day.
  test.each([
    ["2025-03-08T23:30", addDays, 1, "2025-03-09 23:30"],
    ["2025-11-02T00:30", addDays, 1, "2025-11-03 00:30"],
    ["2025-03-10T00:00", addDays, -1, "2025-03-09 00:00"],
    ["2025-12-31T12:00", addDays, 1, "2026-01-01 12:00"],
    ["2025-12-31T12:00", addMonths, 2, "2026-02-28 12:00"],
    ["2024-02-29T12:00", addYears, 1, "2025-02-28 12:00"],
  ])("step %#, from %s", (date, step, count, expected) => {
    expect(formatYmdHm(step(date, count))).toBe(expected);
  });

  // Clock changes do not count: 9 to 10 March is 23 hours but one day, and 2 November from 00:00
  // to 23:30 is 24.5 hours but none. The last row is 42 hours backwards, which is cut to -1 and
  // then raised to 1 for the booking.
  test.each([
    ["2025-03-09", "2025-03-10", 1, 1],
    ["2025-11-02T00:00", "2025-11-02T23:30", 0, 1],
    ["2025-03-01", "2025-03-31", 30, 30],
    ["2025-12-31T23:00", "2026-01-01T01:00", 0, 1],
    ["2026-01-02T12:00", "2025-12-31T18:00", -1, 1],
  ])("from %s to %s are %i whole days, booked as %i", (from, to, difference, count) => {
    expect([dayDiff(from, to), dayCount(from, to)]).toEqual([difference, count]);
  });

  test("days and months begin and end in local time", () => {
    expect(endOfDay("2025-11-02").toISOString()).toBe("2025-11-03T04:59:59.999Z");
    // 03:00 UTC on 1 January is still 22:00 on 31 December in New York, so the month is December.
    expect(startOfMonth("2026-01-01T03:00Z").toISOString()).toBe("2025-12-01T05:00:00.000Z");
  });
});

describe("comparisons", () => {
  test("days are local days, and a missing date is on no day", () => {
    expect(isSameDay("2026-01-01T03:00Z", "2025-12-31")).toBe(true);
    expect(isSameDay(undefined, new Date())).toBe(false);
    // Two unreadable dates are not equal either, because their time values are NaN.
    expect(isSameDay("soon", "soon")).toBe(false);
    expect(isSameOrAfterDay("2025-12-31T01:00", "2025-12-31T23:00")).toBe(true);
    expect(isSameOrAfterDay("2025-12-31T23:59", "2026-01-01")).toBe(false);
    // The two moments are 58 seconds apart but in the same minute, so neither is before the other.
    expect(isBeforeMinute("2025-12-31T10:00:01", "2025-12-31T10:00:59")).toBe(false);
  });

  // The last row is still Sunday 9 March, 20:00, in New York, but a text counts by its written
  // day, a Monday.
  test.each([
    ["2025-03-08", true, false],
    ["2025/03/09", false, true],
    ["2025-03-10T00:00:00Z", false, false],
  ])("the weekend test of %s", (day, saturday, sunday) => {
    expect([isSaturday(day), isSunday(day)]).toEqual([saturday, sunday]);
  });

  // From 20:00 to 02:00 is 1200 to 120 minutes, so the range wraps: 01:30 (90) is inside and 03:00
  // (180) is not. Equal ends cover the whole day, while "24:00" is minute 1440 and does not wrap.
  test.each([
    ["22:00", "20:00", "02:00", true],
    ["01:30", "20:00", "02:00", true],
    ["03:00", "20:00", "02:00", false],
    ["20:00", "09:00", "20:00", true],
    ["08:59", "09:00", "20:00", false],
    ["05:00", "09:00", "09:00", true],
    ["23:59", "09:00", "24:00", true],
    ["05:00", "09:00", "24:00", false],
  ])("%s within %s to %s: %s", (time, from, to, expected) => {
    expect(isTimeInRange(time, from, to)).toBe(expected);
  });
});

describe("texts", () => {
  // Day words follow the calendar, not elapsed hours: 8 March 23:45 is only 23 hours 45 minutes
  // before 10 March 00:30, yet two days back, so the date is shown. A later time today has
  // negative minutes and reads as now.
  test.each([
    ["2025-06-10T12:00", "2025-06-10T11:59:00.001", "title_time_now", ""],
    ["2025-06-10T12:00", "2025-06-10T18:00", "title_time_now", ""],
    ["2025-06-10T12:00", "2025-06-10T11:59", "title_time_a_minute_ago", ""],
    ["2025-06-10T12:00", "2025-06-10T11:58", "title_time_minutes_ago", "2"],
    ["2025-06-10T12:00", "2025-06-10T11:00:00.001", "title_time_minutes_ago", "59"],
    ["2025-06-10T12:00", "2025-06-10T11:00", "title_time_an_hour_ago", ""],
    ["2025-06-10T12:00", "2025-06-10T10:00", "title_time_hours_ago", "2"],
    ["2025-03-10T00:01", "2025-03-09T23:59", "title_time_yesterday", ""],
    ["2025-03-10T00:30", "2025-03-08T23:45", "03/08/2025", ""],
    ["2025-11-02T00:30", "2025-11-03T00:10", "title_time_tomorrow", ""],
    ["2026-01-01T00:01", "2025-12-31T23:59", "12/31/2025", ""],
    ["2025-06-10T12:00", "", "", ""],
  ])("at %s, %s reads as %s", (present, date, text, amount) => {
    // Without fake timers this replaces only the date, and `useRealTimers` in `afterEach` restores
    // it.
    vi.setSystemTime(new Date(present));
    expect(formatRelativeTime(date)).toBe(translator.textOf(text).replace("%s", amount));
  });

  test("patterns follow a change of language", async () => {
    expect(formatLocalDateTime("2025-12-31T00:05")).toBe("12/31/2025 00:05");
    await translator.changeLanguage("ko");
    expect(formatLocalDateTime("2025-12-31T00:05")).toBe("2025-12-31 00:05");
  });

  test("missing dates", () => {
    vi.setSystemTime(new Date("2025-12-31T12:00"));
    // `formatYmd` returns early without a date, whereas `formatLocalDate` passes `undefined` on,
    // which means the present.
    expect([formatYmd(undefined), formatLocalDate(undefined), formatLocalDate(null)]).toEqual([
      undefined,
      "12/31/2025",
      "",
    ]);
    expect([toMillis(""), toMillis(undefined), parseDate("", TIME_FORMAT)]).toEqual([0, 0, undefined]);
    expect([formatBookingDate(undefined), joinDateAndTime("2025-12-31", "")]).toEqual(["-", undefined]);
  });

  test("a time alone is read as today's, in the machine's zone", () => {
    vi.setSystemTime(new Date("2025-12-31T12:00"));
    expect(formatYmdHm(parseDate("07:30", TIME_FORMAT))).toBe("2025-12-31 07:30");
    // This depends on the December clock set above; in summer the offset would be -4.
    expect(getTimezoneOffsetHours()).toBe(-5);
  });

  test("booking labels count the week from Monday", () => {
    const sunday = translator.t("title_app_date_day_names_short_7");
    expect(formatBookingDate("2025-03-09T18:30", true)).toBe(`03/09 (${sunday})\n18:30`);
    expect(formatBookingDate("2025-03-10")).toBe(`03/10 (${translator.t("title_app_date_day_names_short_1")})`);
    // The day is taken in local time before the new time is attached, hence 31 December.
    expect(joinDateAndTime("2026-01-01T03:00Z", "09:15")).toBe("2025-12-31 09:15");
  });
});
