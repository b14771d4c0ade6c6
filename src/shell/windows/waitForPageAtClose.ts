/** Before a window closes, also at a quit, its page may store what the user has entered. */
import { app, type BrowserWindow } from "electron";
import { Channel } from "@/bridge/Channel";

/** In milliseconds. A page that hangs must not keep its window open. */
const PATIENCE = 2000;
/** In milliseconds. Neither must a page whose disk never answers. */
const LONGEST_WAIT = 30_000;

interface Closing {
  timer: NodeJS.Timeout;
  /** When the window closes in any case, as `performance.now` counts. */
  end: number;
}

const closings = new WeakMap<BrowserWindow, Closing>();

function wait(window: BrowserWindow, end: number): void {
  const left = Math.max(0, Math.min(PATIENCE, end - performance.now()));
  closings.set(window, { timer: setTimeout(() => finishClosing(window), left), end });
}

/** Does nothing unless the window has been asked to close; nor does `prolongClosing`. */
export function finishClosing(window: BrowserWindow): void {
  const closing = closings.get(window);
  if (!closing) return;
  clearTimeout(closing.timer);
  if (!window.isDestroyed()) window.destroy();
}

export function prolongClosing(window: BrowserWindow): void {
  const closing = closings.get(window);
  if (!closing) return;
  clearTimeout(closing.timer);
  wait(window, closing.end);
}

export function waitForPageAtClose(window: BrowserWindow): void {
  window.on("close", (event) => {
    // This cancels a quit as well; "window-all-closed" quits again when the last window has gone.
    event.preventDefault();
    if (closings.has(window)) return;
    wait(window, performance.now() + LONGEST_WAIT);
    window.webContents.send(Channel.WINDOW_CLOSING);
  });
  // Windows sends no "close" when it shuts down or logs off, and ends the process as soon as every window has agreed.
  // It goes on by itself when the app has ended.
  window.on("query-session-end", (event) => {
    event.preventDefault();
    app.quit();
  });
}
