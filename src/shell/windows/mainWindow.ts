import type { BrowserWindow } from "electron";
import type { Channel } from "@/bridge/Channel";
import { openWindow } from "./openWindow";

export const MAIN_WINDOW_HEIGHT = 960;

let mainWindow: BrowserWindow | undefined;

/** There is none when the user has closed it and left a sticky window open. */
export const getMainWindow = (): BrowserWindow | undefined => (mainWindow?.isDestroyed() ? undefined : mainWindow);

export function createWindow(): void {
  mainWindow = openWindow({ width: 1500, height: MAIN_WINDOW_HEIGHT, minWidth: 620, minHeight: 950 });
}

export function showMainWindow(): void {
  const window = getMainWindow();
  if (!window) {
    createWindow();
    return;
  }
  if (window.isMinimized()) window.restore();
  window.show();
  window.focus();
}

/** Brings the main window to the front with a message for its page. Without one, the message is dropped. */
export function presentInMainWindow(channel: Channel, ...values: unknown[]): void {
  const window = getMainWindow();
  if (!window) return;
  showMainWindow();
  window.webContents.send(channel, ...values);
}
