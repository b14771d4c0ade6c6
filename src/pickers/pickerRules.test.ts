/*
 * Checks the rules of the pickers without rendering anything, on a clock set to 15 May 2024,
 * 14:03. Some tests build a state from settings, run actions through the reducer and look at what
 * `reportChoice` hands over. The others ask `DatePickerUtils` and the formatters directly, with
 * texts from the real translator.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { translator } from "@/locales/translator";
import { formatStayLength } from "./booking/formatStayLength";
import { DatePickerMode as Mode } from "./DatePickerMode";
import { DatePickerUtils } from "./DatePickerUtils";
import { createDatePickerState, type DatePickerAction, datePickerReducer } from "./datePickerState";
import { formatFieldValue } from "./formatFieldValue";
import { getPickerConfigs } from "./getPickerConfigs";
import type { PickerSettings } from "./PickerSettings";
import { reportChoice } from "./pickerResult";

// 14:03 lies between two steps of five minutes, so that rounding shows. Months count from 0, so 4
// is May.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2024, 4, 15, 14, 3) }));
afterEach(() => void vi.useRealTimers());

const press = (day: string): DatePickerAction => ({ type: "pressDay", day });

/** Returns what the picker reports when Select is pressed after the actions. */
function choose(given: PickerSettings, ...actions: DatePickerAction[]) {
  let result: unknown;
  // Both callbacks share this function, so `choose` serves single choices and ranges. Only the
  // first argument is kept.
  const hear = (value: unknown) => {
    result = value;
  };
  const settings = { ...given, onTimePickerChange: hear, onMultiplePickerChange: hear };
  reportChoice(settings, actions.reduce(datePickerReducer, createDatePickerState(settings)));
  return result;
}

// Times go up to the next row, and hour and day follow: 23:58 becomes 00:00 of the next day. With
// steps of 7 the next multiple after minute 58 is 63, beyond the hour, so 14:58 becomes 15:00. A
// single minute wheel starts at its first step, not at 0, unless there is a `zeroTitle`.
test.each<[string, PickerSettings, string | number]>([
  ["now, rounded up to the step", { minuteInterval: 5 }, "2024-05-15 14:05"],
  ["the time of the minimum", { minimumDate: "2024-05-15 16:58", minuteInterval: 5 }, "2024-05-15 17:00"],
  ["tomorrow, past midnight", { minimumDate: "2024-05-15 23:58", minuteInterval: 5 }, "2024-05-16 00:00"],
  [
    "the next year",
    { mode: Mode.calendarTakeaway, selected: "2024-12-31 23:50", minuteInterval: 15 },
    "2025-01-01 00:00",
  ],
  [
    "the same day where no time is picked",
    { mode: Mode.calendar, selected: "1990-03-03 23:58", minuteInterval: 5 },
    "1990-03-03",
  ],
  ["today for an unreadable day", { mode: Mode.calendar, selected: "unknown" }, "2024-05-15"],
  ["today for a queue", { mode: Mode.registerQueue, selected: "2024-01-02 10:30" }, "2024-05-15 10:30"],
  ["a time alone", { mode: Mode.time, selected: "23:58", minuteInterval: 5 }, "00:00"],
  ["a row of a step that does not divide the hour", { mode: Mode.time, selected: "14:58", minuteInterval: 7 }, "15:00"],
  ["60 minutes as the next hour", { mode: Mode.time_minute, selected: "09:50", minuteInterval: 15 }, "10:00"],
  [
    "0 where it has a title",
    { mode: Mode.time_minute, selected: "09:00", minuteInterval: 15, zeroTitle: "Now" },
    "09:00",
  ],
  ["the first row where 0 is not offered", { mode: Mode.time_minute, selected: "09:00", minuteInterval: 15 }, "09:15"],
  ["a number", { mode: Mode.number_only, minutesArrayLength: 120, initNumberValue: 90 }, 90],
])("an untouched picker proposes %s", (_, settings, expected) => {
  expect(choose(settings)).toBe(expected);
});

describe("ranges", () => {
  const chooseRange = (settings: PickerSettings, ...days: string[]) =>
    choose({ mode: Mode.calendar, isMultiple: true, ...settings }, ...days.map((day) => press(`2024/${day}`)));
  const range = (from: string, to: string) => ({ fromDate: `2024/${from}`, toDate: `2024/${to}` });

  // An end of 05/01 alone lies before today, so today cannot be the start and the range shrinks to
  // that one day. An empty text counts as missing, like null. Two days in the wrong order are
  // swapped.
  test.each([
    [undefined, "2024-05-01", "05/01", "05/01"],
    ["", "2024-05-20", "05/15", "05/20"],
    ["2024-05-01", null, "05/01", "05/15"],
    ["2024-05-20", "", "05/20", "05/20"],
    [null, null, "05/15", "05/15"],
    ["2024-05-20", "2024-05-10", "05/10", "05/20"],
  ])("given from %s to %s, the report is %s to %s", (fromDate, toDate, from, to) => {
    expect(chooseRange({ rangeSelected: { fromDate, toDate } })).toEqual(range(from, to));
  });

  // After 05/10 to 05/14 the range is complete, so the third press starts again at 05/20. The row
  // from 05/28 also shows that no range exists before the first press: one for today would have
  // ended there.
  test.each([
    [["05/10"], "05/10", "05/10"],
    [["05/28", "06/03"], "05/28", "06/03"],
    [["05/10", "05/08"], "05/08", "05/08"],
    [["05/10", "05/14", "05/20"], "05/20", "05/20"],
  ])("presses on %j give %s to %s", (days, from, to) => {
    expect(chooseRange({}, ...days)).toEqual(range(from, to));
  });

  test("one night ends on the next day", () => {
    // The second press replaces the first, and its next day crosses into June.
    expect(chooseRange({ mode: Mode.rentOneNight }, "05/02", "05/31")).toEqual(range("05/31", "06/01"));
  });
});

// The empty `rangeSelected` is filled with today, so that row has a range to report.
test.each<[string, PickerSettings, string[]]>([
  ["a single choice", { mode: Mode.calendar }, ["close", "report"]],
  ["a single choice that keeps the modal", { mode: Mode.calendar, needKeepModal: true }, ["report"]],
  ["a booking", { mode: Mode.calendarBooking }, ["close", "report"]],
  ["a rental, which cannot keep the modal", { mode: Mode.rentByHour, needKeepModal: true }, ["close", "report"]],
  [
    "a range, which cannot keep the modal",
    { isMultiple: true, rangeSelected: {}, needKeepModal: true },
    ["close", "report"],
  ],
])("%s closes at most once, and before it reports", (_, given, expected) => {
  const calls: string[] = [];
  const report = () => calls.push("report");
  const settings = {
    ...given,
    closeModalInProps: () => calls.push("close"),
    onTimePickerChange: report,
    onMultiplePickerChange: report,
  };
  reportChoice(settings, createDatePickerState(settings));
  expect(calls).toEqual(expected);
});

describe("bounds", () => {
  const configs = getPickerConfigs(translator.t);
  // The times must have no effect: 10 February is enabled although its bound is 14:30.
  const utils = new DatePickerUtils({ configs, minimumDate: "2024-02-10 14:30", maximumDate: "2025-03-10 08:00" });

  test("they are whole days, both included", () => {
    const enabled = (month: string) =>
      utils.getMonthDays(month).flatMap((cell) => (cell && !cell.disabled ? cell.day : []));
    expect([enabled("2024/02/01").at(0), enabled("2024/02/01").at(-1), enabled("2025/03/31").at(-1)]).toEqual([
      10, 29, 10,
    ]);
  });

  // Weeks begin on Sunday here: 1 February 2024 is a Thursday, 1 September a Sunday.
  test.each([
    ["2024/02/29", 4],
    ["2024/09/30", 0],
  ])("the month of %s begins after %i empty cells", (day, empty) => {
    expect(utils.getMonthDays(day).findIndex(Boolean)).toBe(empty);
  });

  // An arrow is disabled if no allowed day lies in its direction outside the month shown. From
  // November 2023 one can therefore still go forward to the bounds.
  test.each([
    ["2023/11/15", true, false],
    ["2024/02/29", true, false],
    ["2024/03/01", false, false],
    ["2025/02/28", false, false],
    ["2025/03/01", false, true],
    ["2025/08/01", false, true],
  ])("at %s the arrows are disabled: previous %s, next %s", (day, previous, next) => {
    expect([true, false].map((isPrevious) => utils.checkArrowMonthDisabled(day, isPrevious))).toEqual([previous, next]);
  });

  // 2025 has no 29 February, so the day becomes the 28th. 15 June 2025 lies after the maximum and
  // 15 January 2024 before the minimum, so both move to the bound.
  test.each([
    ["2024/02/29", 2025, "2025/02/28"],
    ["2024/06/15", 2025, "2025/03/10"],
    ["2025/01/15", 2024, "2024/02/10"],
  ])("%s moved into %i is %s", (day, year, expected) => {
    expect(utils.validYear(day, year)).toBe(expected);
  });
});

// A part that is zero is left out. In calendar mode, a stay within one day counts as a whole day.
test.each([
  [Mode.rentByHour, "2024-05-15 10:45", "45 minute"],
  [Mode.rentByHour, "2024-05-15 11:30", "1 hour 30 minute"],
  [Mode.rentByHour, "2024-05-15 12:00", "2 hour"],
  [Mode.calendar, "2024-05-15 20:00", "1 day(s)"],
])("in mode %i a stay from 10:00 to %s lasts %s", (mode, end, expected) => {
  expect(formatStayLength("2024-05-15 10:00", end, mode, translator.t)).toBe(expected);
});

// Minute 0 shows the `zeroTitle`; another minute shows its two digits without the hour.
test.each([
  ["1990-03-12", { mode: Mode.calendar }, "03/12/1990"],
  ["unknown", { mode: Mode.calendar }, ""],
  ["2024-05-15 09:05", { mode: Mode.calendarBooking, type: 2 }, "09:05"],
  ["09:30", { mode: Mode.time }, "09:30"],
  ["00:00", { mode: Mode.time_minute, zeroTitle: "At once" }, "At once"],
  ["00:05", { mode: Mode.time_minute, zeroTitle: "At once" }, "05"],
])("a field shows %s with %j as %j", (value, settings, expected) => {
  expect(formatFieldValue(value, settings)).toBe(expected);
});

describe("the date utility", () => {
  const configs = getPickerConfigs(translator.t);
  const utils = new DatePickerUtils({ configs, minimumDate: "2024-02-10" });

  // Six weeks are 42 cells. The enabled ones number 29 and 30, the lengths of the two months: days
  // of neighbouring months are disabled, while the minimum of 10 February disables nothing here.
  test.each([
    ["2024/02/15", "2024/01/28", "2024/03/09", 29],
    ["2024/09/30", "2024/09/01", "2024/10/12", 30],
  ])("the six weeks around %s run from %s to %s", (day, first, last, enabled) => {
    const cells = utils.cagendarGetMonthDays(day);
    expect([cells[0]?.date, cells.at(-1)?.date]).toEqual([first, last]);
    expect(cells.filter((cell) => !cell.disabled)).toHaveLength(enabled);
  });

  // The days of the bounds are years apart and in reverse order, so only the time of day can
  // decide. Both ends are allowed.
  test.each([
    ["08:59", false],
    ["09:00", true],
    ["17:30", true],
    ["17:31", false],
  ])("%s lies between 09:00 and 17:30 of other days: %s", (time, isValid) => {
    expect(utils.validateTimeMinMax(`2024-05-15 ${time}`, "2030-01-01 09:00", "2020-01-01 17:30")).toBe(isValid);
    expect(utils.validateTimeMinMax(`2024-05-15 ${time}`)).toBe(true);
  });

  test("without `isGregorian` the digits are eastern, and the week begins on Saturday at the right", () => {
    const eastern = new DatePickerUtils({ configs, isGregorian: false });
    // 1 June 2024 is a Saturday, so it fills the first cell. Only the shown digits change; `date`
    // keeps the usual ones.
    expect(eastern.getMonthDays("2024/06/01")[0]).toMatchObject({ dayString: "۱", date: "2024/06/01" });
    expect(eastern.toEnglish(eastern.getMonthYearText("2024/06/01"))).toBe(utils.getMonthYearText("2024/06/01"));
    // An explicit `reverse: false` wins over the direction that `isGregorian: false` brings.
    const kept = new DatePickerUtils({ configs, isGregorian: false, reverse: false });
    expect([utils, eastern, kept].map(({ isReversed }) => isReversed)).toEqual([false, true, false]);
  });
});
