/** Before a window closes, also at a quit, its page may store what the user has entered. */
import { app, type BrowserWindow } from "electron";
import { Channel } from "@/bridge/Channel";

/** A page that hangs must not keep its window open. */
const LONGEST_WAIT_MILLISECONDS = 2000;

const deadlines = new WeakMap<BrowserWindow, NodeJS.Timeout>();

/** Does nothing unless the window has been asked to close. */
export function finishClosing(window: BrowserWindow): void {
  if (!deadlines.has(window)) return;
  clearTimeout(deadlines.get(window));
  if (!window.isDestroyed()) window.destroy();
}

export function waitForPageAtClose(window: BrowserWindow): void {
  window.on("close", (event) => {
    // This cancels a quit as well; "window-all-closed" quits again when the last window has gone.
    event.preventDefault();
    if (deadlines.has(window)) return;
    const deadline = setTimeout(() => finishClosing(window), LONGEST_WAIT_MILLISECONDS);
    deadlines.set(window, deadline);
    window.webContents.send(Channel.WINDOW_CLOSING);
  });
  // Windows sends no "close" when it shuts down or logs off, and ends the process as soon as every window has agreed.
  // It goes on by itself when the app has ended.
  window.on("query-session-end", (event) => {
    event.preventDefault();
    app.quit();
  });
}
