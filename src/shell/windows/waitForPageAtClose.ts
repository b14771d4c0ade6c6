/** Before a window closes, also at a quit, its page may store what the user has entered. */
import type { BrowserWindow } from "electron";
import { Channel } from "@/bridge/Channel";
import { endApp } from "@/shell/endApp";

/** In milliseconds. A page that hangs must not keep its window open. */
const PATIENCE = 2000;
/** In milliseconds. Neither must a page whose disk never answers. */
const LONGEST_WAIT = 30_000;

interface Closing {
  timer?: NodeJS.Timeout;
  /** When the window closes in any case, as `performance.now` counts. */
  readonly end: number;
  openNext?(): void;
}

const closings = new WeakMap<BrowserWindow, Closing>();

function wait(window: BrowserWindow, closing: Closing): void {
  clearTimeout(closing.timer);
  const left = Math.max(0, Math.min(PATIENCE, closing.end - performance.now()));
  closing.timer = setTimeout(() => finishClosing(window), left);
}

/** Does nothing unless the window has been asked to close; nor does `prolongClosing`. */
export function finishClosing(window: BrowserWindow): void {
  const closing = closings.get(window);
  if (!closing) return;
  clearTimeout(closing.timer);
  if (window.isDestroyed()) return;
  // First, because the app ends with its last window.
  closing.openNext?.();
  window.destroy();
}

export function prolongClosing(window: BrowserWindow): void {
  const closing = closings.get(window);
  if (closing) wait(window, closing);
}

/** For a window that is closing: calls `openNext` when it goes. Returns false for any other. */
export function openAfterClosing(window: BrowserWindow, openNext: () => void): boolean {
  const closing = closings.get(window);
  if (closing) closing.openNext = openNext;
  return closing !== undefined;
}

export function waitForPageAtClose(window: BrowserWindow): void {
  window.on("close", (event) => {
    // This cancels a quit as well; "window-all-closed" quits again, or the last download does.
    event.preventDefault();
    if (closings.has(window)) return;
    const closing: Closing = { end: performance.now() + LONGEST_WAIT };
    closings.set(window, closing);
    wait(window, closing);
    window.webContents.send(Channel.WINDOW_CLOSING);
  });
  // Windows sends no "close" when it shuts down or logs off, and ends the process as soon as every window has agreed.
  // It goes on by itself when the app has ended.
  window.on("query-session-end", (event) => {
    event.preventDefault();
    endApp();
  });
}
