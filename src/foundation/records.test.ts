/*
 * Null cleaning drops both null and undefined, absent cleaning only undefined; falsy values such
 * as 0 survive both.
 */
import { expect, test } from "vitest";
import { deleteAbsentKeys, deleteNullKeys } from "./records";

test("cleaning keeps 0 and the empty text, and null where it means something", () => {
  const fields = { cleared: null, count: 0, text: "", unset: undefined };
  expect(deleteNullKeys({ ...fields })).toStrictEqual({ count: 0, text: "" });
  expect(deleteAbsentKeys({ ...fields })).toStrictEqual({ cleared: null, count: 0, text: "" });
});
