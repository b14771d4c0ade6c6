/*
 * Checks the merge of what a form was opened with, what the user entered and what is stored now,
 * first field by field and then for fields that are grouped.
 */
import { expect, test } from "vitest";
import { withUserChanges } from "./withUserChanges";

const line = (id: string, title = id) => ({ id, title });

// The columns are the name, then the opened, entered, current and expected values. In the list of
// people, "linh" is untouched by the user but gone from the current list, so it goes, while "ben"
// is new there and is appended.
test.each([
  ["an untouched field follows the other device", { text: "a" }, { text: "a" }, { text: "b" }, { text: "b" }],
  ["a changed field is the user's", { text: "a" }, { text: "c" }, { text: "b" }, { text: "c" }],
  ["a field that the user emptied stays empty", { text: "a" }, { text: "" }, { text: "b" }, { text: "" }],
  [
    "additions and removals of both sides meet in one list",
    { people: ["mina", "daniel", "linh"] },
    { people: ["mina", "linh", "emma"] },
    { people: ["mina", "daniel", "ben"] },
    { people: ["mina", "emma", "ben"] },
  ],
  [
    "each side's changed line stands, in the user's order",
    { lines: [line("1"), line("2"), line("3")] },
    { lines: [line("3"), line("1", "mine"), line("2")] },
    { lines: [line("1"), line("2", "theirs"), line("3")] },
    { lines: [line("3"), line("1", "mine"), line("2", "theirs")] },
  ],
])("%s", (_, opened, entered, current, saved) => {
  expect(withUserChanges<object>(opened, entered, current)).toEqual(saved);
});

test("fields that belong together come from one side", () => {
  const opened = { from: 1, to: 2 };
  const groups = [["from", "to"]] as const;
  // Only `to` was changed. Without the group, the result would mix both sides into 7 to 5.
  expect(withUserChanges(opened, { from: 1, to: 5 }, { from: 7, to: 8 }, groups)).toEqual({ from: 1, to: 5 });
  expect(withUserChanges(opened, { from: 1, to: 2 }, { from: 7, to: 8 }, groups)).toEqual({ from: 7, to: 8 });
});
