/*
 * Drives the closing of a window with fake timers: the stub records the "close" listener, the test
 * fires it and watches for destroy. The fake clock has to move performance.now too, since the
 * longest wait is measured by it.
 */
import type { BrowserWindow } from "electron";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { finishClosing, prolongClosing, waitForPageAtClose } from "./waitForPageAtClose";

vi.mock("electron", () => ({ app: {} }));
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

function openWindow() {
  const listeners: Record<string, (event: { preventDefault(): void }) => void> = {};
  const window = {
    on: (name: string, listener: () => void) => Object.assign(listeners, { [name]: listener }),
    isDestroyed: () => false,
    destroy: vi.fn(),
    webContents: { send: vi.fn() },
  };
  const opened = window as unknown as BrowserWindow;
  waitForPageAtClose(opened);
  return { opened, destroy: window.destroy, close: () => listeners.close?.({ preventDefault: vi.fn() }) };
}

// Each sign of life grants another 2000 ms, so a last one at 8000 closes the window at 10000.
// Endless signs end at 30000, because the wait is capped by the time left.
test.each([
  ["that is silent", 0, 2_000],
  ["that stores for eight seconds and then hangs", 8_000, 10_000],
  ["whose disk never answers", Infinity, 30_000],
])("a page %s keeps its window open only so long", (_case, signsUntil, closesAt) => {
  const { opened, destroy, close } = openWindow();
  prolongClosing(opened);
  // Before "close" there is nothing to prolong, so no timer may start.
  expect(vi.getTimerCount()).toBe(0);
  close();
  let closedAt: number | undefined;
  for (let time = 500; closedAt === undefined && time <= 60_000; time += 500) {
    vi.advanceTimersByTime(500);
    if (destroy.mock.calls.length > 0) closedAt = time;
    else if (time <= signsUntil) prolongClosing(opened);
  }
  expect(closedAt).toBe(closesAt);
});

test("a window closes as soon as its page has stored everything", () => {
  const { opened, destroy, close } = openWindow();
  close();
  finishClosing(opened);
  expect(destroy).toHaveBeenCalledOnce();
});
