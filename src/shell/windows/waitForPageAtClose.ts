/** A window that is closed first lets its page store what the user has entered. Quitting closes each window so too. */
import type { BrowserWindow } from "electron";
import { Channel } from "@/bridge/Channel";

/** A page that hangs must not keep its window open. */
const LONGEST_WAIT_MILLISECONDS = 2000;

const deadlines = new WeakMap<BrowserWindow, NodeJS.Timeout>();

/** Does nothing to a window that nobody has asked to close. */
export function finishClosing(window: BrowserWindow): void {
  if (!deadlines.has(window)) return;
  clearTimeout(deadlines.get(window));
  if (!window.isDestroyed()) window.destroy();
}

export function waitForPageAtClose(window: BrowserWindow): void {
  window.on("close", (event) => {
    // This calls a quit off as well. It is taken up again when the last window has gone.
    event.preventDefault();
    if (deadlines.has(window)) return;
    const deadline = setTimeout(() => finishClosing(window), LONGEST_WAIT_MILLISECONDS);
    deadlines.set(window, deadline);
    window.webContents.send(Channel.WINDOW_CLOSING);
  });
}
