/*
 * Fixes the order of a day's list by comparing the ids that `sortDayTaskIds` returns. The first
 * test runs one set of items for today and for tomorrow, since start times and postponement count
 * only today. The second checks the title order among items of equal priority.
 */
import { expect, test } from "vitest";
import { TaskModel } from "@/database/records/PlannerItem";
import { addDays } from "@/formats/dates/arithmetic";
import { formatYmd } from "@/formats/dates/formatDate";
import { sortDayTaskIds } from "./dayOrder";

const day = (fromToday: number) => formatYmd(addDays(Date.now(), fromToday));
/**
 * Unless a case overrides them, items have priority A and are due tomorrow, so they are not
 * overdue on either tested day.
 */
const item = (id: string, fields: object = {}) => TaskModel.toRow({ id, priority: "A", to_date: day(1), ...fields });
/**
 * The first time has no start, so the start must be found in a later element.
 */
const at = (start_time: string, more = {}) => ({ time_data: { times: [{}, { start_time }], ...more } });

const ITEMS = [
  item("finished", { priority: "S", status: { type: "DONE" } }),
  item("postponed", { priority: "S", ...at("07:00", { is_delay: true }) }),
  item("nine B", { priority: "B", ...at("09:00") }),
  item("nine A", at("09:00")),
  item("eight", { priority: "C", ...at("08:00") }),
  item("time without a start", { priority: "D", time_data: { times: [{}] } }),
  item("no priority", { priority: null }),
  item("overdue", { priority: "E", to_date: day(-1) }),
];

test.each([
  [0, ["overdue", "no priority", "time without a start", "eight", "nine A", "nine B", "postponed", "finished"]],
  [1, ["overdue", "no priority", "postponed", "nine A", "nine B", "eight", "time without a start", "finished"]],
])("times and postponement order today alone: day %i", (fromToday, ids) => {
  expect(sortDayTaskIds(ITEMS, day(fromToday))).toEqual(ids);
});

test("titles go by letters before digits, numbers by their value, and equal ones keep their order", () => {
  // The blank title is sorted by the default title that replaces it, hence its place between "Task
  // 10" and "Zebra".
  const titles = ["10 apples", "Zebra", "apple", " ", "9 pears", "Apple", "Task 10", "Task 2", "가방"];
  const items = titles.map((title) => item(title, { title }));
  const sorted = ["가방", "apple", "Apple", "Task 2", "Task 10", " ", "Zebra", "9 pears", "10 apples"];
  expect(sortDayTaskIds(items, day(0))).toEqual(sorted);
});
