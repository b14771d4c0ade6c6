/*
 * Checks how a week's entries become bars: their order, the limit of three per day, the joining of
 * neighbouring days and the count of the rest. Each bar is written as a short text, so a case also
 * fixes the order in which the bars are returned.
 */
import { expect, test } from "vitest";
import type { DayEntry } from "@/database/records/DayEntry";
import { TaskModel } from "@/database/records/PlannerItem";
import { layOutWeek } from "./weekBars";

/**
 * Only these three ids have rows; the last case uses others to stand for items that are not
 * stored.
 */
const rows = new Map([..."abc"].map((id) => [id, TaskModel.toRow({ id })]));
const holidays = [{ holiday_name: "Feast" }];
const birthdays = [{ name: "Emma" }];

/** "a 0/1 x3" is the item "a" that starts in column 0 and slot 1 and spans three days. */
const describeWeek = (entries: (DayEntry | undefined)[]) =>
  layOutWeek(entries, rows).map((bar) => {
    // A holiday or a birthday fails both tests and is named by its kind.
    const name = (bar.kind === "item" && bar.item.id) || (bar.kind === "rest" && `+${bar.count}`) || bar.kind;
    return `${name} ${bar.column}/${bar.slot}${bar.span > 1 ? ` x${bar.span}` : ""}`;
  });

// In the first case five things compete for three slots, which leaves "+2". In the last, four ids
// give 4 - 3 = 1.
test.each<[string, (DayEntry | undefined)[], string[]]>([
  [
    "items come first, and the rest is counted",
    [{ tasks: ["a", "b"], events: ["c"], holidays, birthdays }],
    ["a 0/0", "b 0/1", "c 0/2", "+2 0/3"],
  ],
  [
    "holidays and birthdays fill free slots",
    [{ tasks: ["a"], holidays, birthdays }],
    ["a 0/0", "holiday 0/1", "birthday 0/2"],
  ],
  [
    "an item that keeps its slot is one bar",
    [{ tasks: ["a"] }, { tasks: ["a", "b"] }, { tasks: ["a"] }],
    ["a 0/0 x3", "b 1/1"],
  ],
  [
    "a change of slot breaks the bar",
    [{ tasks: ["a"] }, { tasks: ["b", "a"] }, { tasks: ["a"] }],
    ["a 0/0", "b 1/0", "a 1/1", "a 2/0"],
  ],
  [
    "a day that does not list the item breaks it too",
    [{ tasks: ["a"] }, undefined, { tasks: ["a"] }],
    ["a 0/0", "a 2/0"],
  ],
  ["an id without a row takes no slot, but counts", [{ tasks: ["x", "y", "z", "a"] }], ["a 0/0", "+1 0/1"]],
])("%s", (_, entries, bars) => {
  expect(describeWeek(entries)).toEqual(bars);
});
