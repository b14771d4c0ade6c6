/*
 * Checks which part of a changed value is reported, for records, lists, dates and falsy values.
 */
import { expect, test } from "vitest";
import { deepDiff } from "./deepDiff";

// Lists of unequal length come back without their empty elements; equally long ones whose elements
// only lost keys give [] instead of undefined.
test.each<[unknown, unknown, unknown]>([
  [{ x: 1, y: 2 }, { x: 1, y: 3 }, { y: 3 }],
  [{ x: 1 }, { x: 1 }, undefined],
  [{ x: 1, y: 2 }, { x: 1 }, undefined],
  [{ x: 1 }, { x: 1, y: 0 }, { y: 0 }],
  [
    { on: true, note: "a" },
    { on: false, note: "" },
    { on: false, note: "" },
  ],
  [{ inner: { x: 1, y: 2 } }, { inner: { x: 1, y: 3 } }, { inner: { y: 3 } }],
  [{ at: new Date(1) }, { at: new Date(2) }, { at: new Date(2) }],
  [
    [1, 2],
    [1, 3],
    [1, 3],
  ],
  [[1], [1, "", 2], [1, 2]],
  [[{ x: 1, y: 2 }], [{ x: 1 }], []],
  [null, "", undefined],
])("deepDiff(%j, %j) is %j", (before, after, expected) => {
  expect(deepDiff(before, after)).toEqual(expected);
});
