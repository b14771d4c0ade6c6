/*
 * Checks how values from the service become columns of a row. Most cases go through `toRow`, which
 * replaces a value of the wrong type with the empty value of its column: 0, null, an empty object
 * or list, or the epoch. The others cover the computed sort key, the copying of single fields and
 * the reading of time texts.
 */
import { expect, test } from "vitest";
import { GroupModel } from "@/database/records/Group";
import { MessageModel } from "@/database/records/Message";
import { assignFields, toUtcMillis } from "./fields";

test.each([
  ["message_id", Number.NaN, 0],
  ["message_id", "7", 0],
  ["pending_id", Infinity, null],
  ["creator_id", 7, null],
  ["is_edited", 1, true],
  ["is_edited", "yes", null],
  ["created_at", "2025-01-02T03:04:05.000Z", new Date(Date.UTC(2025, 0, 2, 3, 4, 5))],
  ["created_at", "some day", new Date(0)],
  ["schedule_at", "", null],
  ["content", null, {}],
  ["content", { at: new Date(0), send: () => {} }, { at: "1970-01-01T00:00:00.000Z" }],
  ["mentions", undefined, []],
])("%s stores %o as %o", (column, given, stored) => {
  expect(MessageModel.toRow({ id: "m", [column]: given })).toHaveProperty(column, stored);
});

test("a group without a newest message is sorted by its last change", () => {
  const group = { id: "g", updated_at: 5 };
  expect(GroupModel.toRow(group).sort_time).toBe(5);
  expect(GroupModel.toRow({ ...group, date_sort: new Date(9).toISOString() }).sort_time).toBe(9);
});

test("assignFields copies null, and no unset, skipped, inherited or foreign name", () => {
  const target = {};
  // Of these, only `name` arrives: `avatar` is unset, `cover` is skipped by the last argument,
  // `toString` is merely inherited by the column list, and `colour` is no column.
  const source = { id: "x", name: null, avatar: undefined, cover: "c", toString: "t", colour: "red" };
  assignFields(GroupModel, target, source, ["cover"]);
  expect(target).toStrictEqual({ name: null });
});

// A text without a zone counts as UTC, while an offset is applied: 12:04:05 at +09:00 is 03:04:05.
test.each(["2025-01-02T03:04:05", "2025-01-02 03:04:05", "2025-01-02T12:04:05+09:00"])("%s is read as UTC", (time) => {
  expect(toUtcMillis(time)).toBe(Date.UTC(2025, 0, 2, 3, 4, 5));
});
