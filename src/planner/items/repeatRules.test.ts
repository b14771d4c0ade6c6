/*
 * Checks what applyRepeatRules leaves in a save request and which end repeatUntilDefault works
 * out. The first table covers the repeat fields that are sent, the second the move of a picked
 * start to a day that fits the rule. Both go through save, which builds a full row first, so the
 * rules meet the empty values that real rows hold.
 */
import { expect, test } from "vitest";
import { RepeatEndType, RepeatOption, RepeatType, TaskModel } from "@/database/records/PlannerItem";
import { formatYmd, formatYmdHm } from "@/formats/dates/formatDate";
import { applyRepeatRules, repeatUntilDefault } from "./repeatRules";

const { EVERY_DAY, EVERY_WEEK, EVERY_MONTH, EVERY_YEAR, CANNOT_REPEAT } = RepeatType;
/**
 * The 0 stands inside a list, so the weekday rule must survive: only a bare 0 or an empty value
 * counts as missing.
 */
const LISTS = { repeat_weekday: [0], repeat_monthday: [5], repeat_month: [3] };
const UNTIL = { repeat_end_type: RepeatEndType.REPEAT_UNTIL, repeat_until: "2027-01-01" };

/** Simulates a save from a stored row, in which missing fields are 0, "", [] or {}. */
function save(fields: object, isStartPicked = false) {
  // applyRepeatRules deletes and sets fields in place, so it gets a fresh object that the test can
  // return.
  const request = { ...TaskModel.toRow({ id: "item", ...fields }) };
  applyRepeatRules(request, isStartPicked);
  return request;
}

// Each row holds the type, the stored fields and the fields to be sent besides the type.
// CANNOT_REPEAT expects none, although an interval of 1 and the endless flag are set on the way:
// the type's own list removes them last.
test.each<[RepeatType, object, object]>([
  [CANNOT_REPEAT, LISTS, {}],
  [EVERY_DAY, LISTS, { repeat_interval: 1, is_repeat_forever: true }],
  [EVERY_WEEK, LISTS, { repeat_interval: 1, is_repeat_forever: true, repeat_weekday: [0] }],
  [EVERY_YEAR, { ...LISTS, repeat_interval: 2 }, { ...LISTS, repeat_interval: 2, is_repeat_forever: true }],
  [
    EVERY_DAY,
    { ...UNTIL, repeat_end_type: "FOREVER" },
    { repeat_end_type: "FOREVER", repeat_interval: 1, is_repeat_forever: true },
  ],
  [EVERY_MONTH, UNTIL, { ...UNTIL, repeat_interval: 1, is_repeat_forever: false }],
  [
    EVERY_DAY,
    { ...UNTIL, repeat_end_type: "COUNT", repeat_count: 5 },
    { repeat_end_type: "COUNT", repeat_count: 5, repeat_interval: 1, is_repeat_forever: false },
  ],
])("a save of %s with %j sends %j", (repeat_type, stored, sent) => {
  // Only names with "repeat" in them are compared, which includes is_repeat_forever and drops the
  // id and the empty fields of other kinds.
  const fields = Object.entries(save({ repeat_type, ...stored })).filter(([name]) => name.includes("repeat"));
  expect(Object.fromEntries(fields)).toEqual({ repeat_type, ...sent });
});

const monthly = (...repeat_monthday: number[]) => ({
  repeat_type: EVERY_MONTH,
  repeat_option: RepeatOption.REPEAT_MONTH_OPTION_3,
  repeat_monthday,
});
const yearly = (...repeat_month: number[]) => ({
  repeat_type: EVERY_YEAR,
  repeat_option: RepeatOption.REPEAT_YEAR_OPTION_3,
  repeat_month,
});

// The end moves by as many days as the start. With day 31, 1 February moves 58 days to 31 March,
// and 2 February to 1 April. Yearly rules keep the day number, so 31 May skips September, which
// has 30 days, and lands in March. If no day fits, as with 31 in February or an empty list,
// nothing moves.
test.each([
  [monthly(10, 20), "2026-05-12", "2026-05-13", "2026-05-20", "2026-05-21"],
  [monthly(10, 20), "2026-05-20", "2026-05-20", "2026-05-20", "2026-05-20"],
  [monthly(10), "2026-12-12", "2026-12-12", "2027-01-10", "2027-01-10"],
  [monthly(31), "2026-02-01", "2026-02-02", "2026-03-31", "2026-04-01"],
  [monthly(), "2026-05-12", "2026-05-12", "2026-05-12", "2026-05-12"],
  [yearly(3, 9), "2026-05-12", "2026-05-14", "2026-09-12", "2026-09-14"],
  [yearly(3, 9), "2026-05-31", "2026-05-31", "2027-03-31", "2027-03-31"],
  [yearly(2), "2026-05-31", "2026-05-31", "2026-05-31", "2026-05-31"],
])("%j moves a picked %s to %s, and only a picked one", (rule, from, to, movedFrom, movedTo) => {
  // The first minute and the last one show that a move keeps the time of day.
  const dates = { from_date: `${from} 00:00`, to_date: `${to} 23:59` };
  const moved = save({ ...rule, ...dates }, true);
  expect([moved.from_date, moved.to_date].map(formatYmdHm)).toEqual([`${movedFrom} 00:00`, `${movedTo} 23:59`]);
  expect(save({ ...rule, ...dates })).toMatchObject(dates);
});

// Three weeks from 1 May end on 22 May. A count of 0 falls back to the twelve years of a monthly
// repeat, and an item that does not repeat has no end even with a count.
test("a repeat ends after its count, or after the years of its kind", () => {
  expect(formatYmd(repeatUntilDefault(EVERY_WEEK, "2026-05-01", 3))).toBe("2026-05-22");
  expect(formatYmd(repeatUntilDefault(EVERY_MONTH, "2026-05-01", 0))).toBe("2038-05-01");
  expect(repeatUntilDefault(CANNOT_REPEAT, "2026-05-01", 3)).toBeUndefined();
});
