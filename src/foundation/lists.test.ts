/*
 * Checks removing duplicates and grouping by a field, using an id that is also a property name
 * inherited by ordinary objects.
 */
import { expect, test } from "vitest";
import { groupByKey, uniqueByKey } from "./lists";

const [first, second, third] = [
  { id: "constructor", text: "old" },
  { id: "b", text: "other" },
  { id: "constructor", text: "new" },
];

test("of two items with one id the later takes the place of the earlier", () => {
  expect(uniqueByKey([first, second, third], "id")).toEqual([third, second]);
});

// On an ordinary object, groups["constructor"] would already be an inherited function, and pushing
// to it would throw. The record without a prototype avoids that.
test("groups keep the order of the list, whatever they are called", () => {
  expect(Object.entries(groupByKey([first, second, third], "id"))).toEqual([
    ["constructor", [first, third]],
    ["b", [second]],
  ]);
});
