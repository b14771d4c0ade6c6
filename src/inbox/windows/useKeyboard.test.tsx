/*
 * Checks the order in which `findHeir` looks for the next owner of the keyboard.
 */
import { expect, test } from "vitest";
import { GROUP_LIST } from "@/foundation/state/desktopSlice";
import { findHeir } from "./useKeyboard";

// In the second row window 2 was closed, so b, one window away, beats a, which is two away. Former
// ids without a window, such as "closed", are skipped.
test.each([
  ["the chat that had the keyboard last", ["a", "b", ""], ["closed", GROUP_LIST, "a", "b"], 2, "a"],
  ["without such a chat, the nearest", ["a", "b", ""], ["closed", GROUP_LIST], 2, "b"],
  ["with no chat left, the list", ["", ""], ["closed", "a"], 1, GROUP_LIST],
])("after a chat was closed by the user, the keyboard goes to %s", (_heir, slots, formerIds, closedIndex, heir) => {
  expect(findHeir(slots, formerIds, closedIndex)).toBe(heir);
});
