/*
 * Checks how stored entries are parsed and expire, which keys outlast a sign-out, and how a
 * listener learns of changes.
 */
import { act, renderHook } from "@testing-library/react";
import { useSyncExternalStore } from "react";
import { afterEach, expect, test, vi } from "vitest";
import { appStorage } from "./appStorage";
import { clearStorageOnLogout } from "./clearStorageOnLogout";
import { getLocalStorageItem, setLocalStorageItem } from "./entries";

afterEach(() => {
  localStorage.clear();
  vi.useRealTimers();
});

// The 0 shows that a falsy value is not lost. "null" parses to null and is replaced by an empty
// entry, "7" parses to a number without a value property, and "" returns before parsing.
test.each([
  ['{"value":0,"expiry":null}', 0],
  ["{half a text", "{half a text"],
  ["null", undefined],
  ["7", undefined],
  ["", undefined],
])("the stored text %j reads as %j", (text, value) => {
  localStorage.setItem("key", text);
  expect(getLocalStorageItem("key")).toBe(value);
});

test("a value lives through its last millisecond and is then deleted", () => {
  vi.useFakeTimers();
  setLocalStorageItem("key", "value", 1000);
  // The expiry is compared with a strict "greater than", so 1000 ms still reads and 1001 ms
  // deletes.
  vi.advanceTimersByTime(1000);
  expect(getLocalStorageItem("key")).toBe("value");
  vi.advanceTimersByTime(1);
  expect(getLocalStorageItem("key")).toBeUndefined();
  expect(localStorage.length).toBe(0);
});

test("a sign-out deletes the keys of every writer but the kept ones", () => {
  // Listed in sorted order, as the comparison below needs. FONT_SIZE_chat stays but old_FONT_SIZE
  // goes: a kept name counts only at the start of a key.
  const kept = ["APP_VERSION", "FONT_SIZE_chat", "KEMA_LANGUAGE", "NEED_CLEAR_DATA", "URI_CACHE_https://a"];
  const gone = ["KEMA_TOKEN", "HOME_BADGE_other", "SKIP_VERSION", "Chat-Store", "old_FONT_SIZE"];
  for (const key of [...gone, ...kept]) localStorage.setItem(key, "x");

  clearStorageOnLogout();

  expect(Object.keys(localStorage).sort()).toEqual(kept);
});

test("a key is followed through changes of this window and of another", () => {
  const { result } = renderHook(() => useSyncExternalStore(appStorage.addListener, () => appStorage.getString("day")));
  act(() => appStorage.set("day", "here"));
  expect(result.current).toBe("here");

  // Browsers send no storage event to the window that wrote, so the next line dispatches one by
  // hand.
  localStorage.setItem("day", "there");
  act(() => void window.dispatchEvent(new StorageEvent("storage", { key: "day" })));
  expect(result.current).toBe("there");
});
