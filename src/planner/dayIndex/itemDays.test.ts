/*
 * Checks on which local days an item stands, with the clock held at 10 May 2026 in New York. The
 * table covers single dates, odd input and overdue days near that date. The last two tests cover
 * items that reach far beyond the kept range, where the number of days must stay limited.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { type PlannerItemPatch, RepeatType, TaskModel } from "@/database/records/PlannerItem";
import { itemDays, keptSpans } from "./itemDays";

/**
 * The default for `kept` is evaluated at each call, so it is built around the mocked date and not
 * around the real one.
 */
const daysOf = (fields: Partial<PlannerItemPatch>, kept = keptSpans()) =>
  itemDays(TaskModel.toRow({ id: "item", ...fields }), kept);

// Months count from 0, so 4 is May. The zone matters too: 15:00Z on 1 May is 11:00 in New York,
// still the same local day.
beforeEach(() => {
  vi.stubEnv("TZ", "America/New_York");
  vi.setSystemTime(new Date(2026, 4, 10));
});

afterEach(() => {
  vi.unstubAllEnvs();
  vi.useRealTimers();
});

// In New York, 8 March 2026 has only 23 hours, so stepping by a fixed 24 hours would miss local
// midnight there.
test.each<[string, Partial<PlannerItemPatch>, string[]]>([
  ["less than a day", { from_date: "2026-05-01T14:00", to_date: "2026-05-02T10:00" }, ["05-01", "05-02"]],
  ["a day in Seoul", { from_date: "2026-05-01T15:00Z", to_date: "2026-05-02T14:59Z" }, ["05-01", "05-02"]],
  ["plain days", { from_date: "2026-05-02", to_date: "2026-05-02" }, ["05-02"]],
  ["swapped dates", { from_date: "2026-05-03", to_date: "2026-05-02" }, ["05-02", "05-03"]],
  ["a change of the clocks", { from_date: "2026-03-07", to_date: "2026-03-09" }, ["03-07", "03-08", "03-09"]],
  ["no start", { to_date: "2026-05-02" }, ["05-02"]],
  ["an unreadable end", { from_date: "2026-05-02", to_date: "whenever" }, ["05-02"]],
  ["no date", {}, []],
  ["overdue days", { to_date: "2026-05-08", overdue_days: 2 }, ["05-08", "05-09", "05-10"]],
  ["a repeat's overdue days", { to_date: "2026-05-08", overdue_days: 2, repeat_type: RepeatType.EVERY_DAY }, ["05-08"]],
])("an item with %s", (_, fields, days) => {
  expect(daysOf(fields)).toEqual(days.map((day) => `2026-${day}`));
});

test("an item without an end stands on its first year and the days that are kept", () => {
  const endless = { from_date: "2020-06-01", to_date: "9999-12-31", overdue_days: 1e300 };
  // The ranges are unsorted and share 2 January, so they must merge into three days.
  const fetched = [
    { from_date: "2040-01-02", to_date: "2040-01-03" },
    { from_date: "2040-01-01", to_date: "2040-01-02" },
  ];
  const days = daysOf(endless, keptSpans(fetched));
  const inYears = (from: string, to: string) => days.filter((day) => from <= day && day <= to).length;
  // Both ends count: 365 + 1 days for the first planned year, and 2 * 365 + 1 for the year on each
  // side of today.
  expect([inYears("2020-06-01", "2021-06-01"), inYears("2025-05-10", "2027-05-10")]).toEqual([366, 731]);
  expect(days.slice(-3)).toEqual(["2040-01-01", "2040-01-02", "2040-01-03"]);
  expect(days).toHaveLength(366 + 731 + 3);
});

test("a far item stands on its planned days, but an old to-do not on each overdue day since", () => {
  expect(daysOf({ from_date: "2040-01-01", to_date: "2040-01-02" })).toEqual(["2040-01-01", "2040-01-02"]);
  // The overdue days reach into 2033, but between the planned day and the start of the kept range
  // on 2025-05-10 nothing is listed.
  const days = daysOf({ from_date: "2020-01-01", overdue_days: 5000 });
  expect(days.slice(0, 2)).toEqual(["2020-01-01", "2025-05-10"]);
});
