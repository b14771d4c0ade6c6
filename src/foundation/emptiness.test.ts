/*
 * Checks which values count as empty, mainly where objects are told apart by the constructor name
 * on their prototype.
 */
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

// Rope inherits from List, but its prototype names Rope as constructor, so even a length of 0 does
// not make it empty.
test("a class named List counts as a list, and no other class does", () => {
  class List {
    constructor(readonly length: number) {}
  }
  class Rope extends List {}
  expect([new List(0), new List(1), new Rope(0)].map(isEmpty)).toEqual([true, false, false]);
});
