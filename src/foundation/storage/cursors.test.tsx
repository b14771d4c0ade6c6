/*
 * Checks the fetch cursors against the page's localStorage, which is emptied before each test. The
 * switch to memory comes in the last test, because clearing localStorage does not undo state held
 * by a module.
 */
import { beforeEach, expect, test } from "vitest";
import * as cursors from "./cursors";
import { getUid, setUid } from "./session";

/**
 * This is 01:00 in UTC, an hour before LATE, although it sorts after LATE as text. Comparing the
 * strings would therefore give the wrong order.
 */
const EARLY = "2025-01-01T10:00:00+09:00";
const LATE = "2025-01-01T02:00:00Z";

beforeEach(() => {
  localStorage.clear();
  setUid("ann");
});

test("a cursor only moves forward in time, until it is cleared", () => {
  // LATE replaces EARLY; the second EARLY, undefined and the unreadable date must then change
  // nothing.
  for (const date of [EARLY, LATE, EARLY, undefined, "no date"]) cursors.setLastFetchMessage("group", date);
  expect(cursors.getLastFetchMessage("group")).toBe(LATE);

  cursors.clearLastFetchMessage("group");
  cursors.setLastFetchMessage("group", EARLY);
  expect(cursors.getLastFetchMessage("group")).toBe(EARLY);
});

test("a cursor belongs to one group and one user", () => {
  cursors.setLastFetchMessage("group", LATE);
  expect(cursors.getLastFetchMessage("other")).toBeUndefined();
  setUid("bob");
  expect(cursors.getLastFetchMessage("group")).toBeUndefined();
});

test("in a run without a stored database, no cursor is left for the next run", () => {
  cursors.setLastFetchedGroup(LATE);
  cursors.setLastFetchMessage("group", LATE);

  cursors.keepFetchProgressInMemory();
  // EARLY lies before the LATE stored above, so reading it back shows that the old cursor no
  // longer counts.
  cursors.setLastFetchedGroup(EARLY);

  expect(cursors.getLastFetchedGroup()).toBe(EARLY);
  // The cursors written before the switch must be gone as well; only the uid remains.
  expect(Object.keys(localStorage)).toEqual(["KEMA_UID"]);
  expect(getUid()).toBe("ann");
});
