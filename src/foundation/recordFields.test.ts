/*
 * Checks the cleaning functions, which change the record that they are given and return that same
 * object.
 */
import { expect, test, vi } from "vitest";
import { deleteAbsentKeys, deleteKeys, deleteNullKeys } from "./recordFields";

test("cleaning keeps 0 and the empty text, and null where it means something", () => {
  const fields = { cleared: null, count: 0, text: "", unset: undefined };
  // Each call gets its own copy, or the first would remove `cleared` before the second could keep
  // it. toStrictEqual also fails on a key left behind with the value undefined, which toEqual
  // would overlook.
  expect(deleteNullKeys({ ...fields })).toStrictEqual({ count: 0, text: "" });
  expect(deleteAbsentKeys({ ...fields })).toStrictEqual({ cleared: null, count: 0, text: "" });
});

test("a field that cannot be removed does not hold up the others", () => {
  vi.spyOn(console, "warn").mockReturnValue();
  // Deleting a property that is not configurable makes Reflect.deleteProperty return false instead
  // of throwing, so the loop goes on to "gone".
  const fields = Object.defineProperty({ fixed: 1, gone: 2, kept: 3 }, "fixed", { configurable: false });
  expect(deleteKeys(fields, ["fixed", "gone"])).toBe(fields);
  expect(fields).toEqual({ fixed: 1, kept: 3 });
  expect(deleteKeys<typeof fields | undefined>(undefined, ["gone"])).toBeUndefined();
});
