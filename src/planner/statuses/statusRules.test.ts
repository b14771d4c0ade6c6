/*
 * Checks which of two lists counts when the stored one may be out of date, and which labels are
 * translated.
 */
import { expect, test } from "vitest";
import { TaskStatusType } from "@/database/records/PlannerItem";
import { translator } from "@/locales/translator";
import { findStatuses, getStatusLabel } from "./statusRules";

const READY = { id: "1", name: "Ready", position: 0, type: TaskStatusType.READY };
const PRINT = { id: "2", name: "Print", position: 1 };
const PROGRESS = { id: "3", name: "In progress", position: 2, type: TaskStatusType.IN_PROGRESS };

test("the stored list counts, but for an item whose status it lacks", () => {
  // The ids below cover an empty store, a status in both lists, one that only the item has and one
  // that neither has. `toBe` also demands the very same array, not a copy.
  const [stored, ofItem] = [[READY], [READY, PRINT]];
  expect(findStatuses([], ofItem, "1")).toBe(ofItem);
  expect(findStatuses(stored, ofItem, "1")).toBe(stored);
  expect(findStatuses(stored, ofItem, "2")).toBe(ofItem);
  expect(findStatuses(stored, ofItem, "deleted")).toBe(stored);
});

test("only the fixed statuses are translated, since the others can be renamed", async () => {
  // In Korean, a translated label cannot be mistaken for the given name. English is restored
  // because the translator is shared.
  await translator.changeLanguage("ko");
  expect([READY, PRINT, PROGRESS].map(getStatusLabel)).toEqual(["준비", "Print", "In progress"]);
  await translator.changeLanguage("en");
});
