import { expect, test } from "vitest";
import { isEmpty, isNullOrEmpty } from "./emptiness";

test.each([[undefined], [""], [" \t\u00a0\u3000\ufeff"], [Number.NaN], [[]], [{}]])("%o is empty", (value) => {
  expect(isEmpty(value)).toBe(true);
});

test.each([
  [0],
  [false],
  ["a"],
  [[0]],
  [{ a: undefined }],
  [{ constructor: 1 }],
  [new Date()],
  [new Map()],
  [Object.create(null)],
])("%o is a value", (value) => expect(isNullOrEmpty(value)).toBe(false));

test("null is absent, but not empty", () => {
  expect([isEmpty(null), isNullOrEmpty(null)]).toEqual([false, true]);
});
