import { app, type BrowserWindow } from "electron";
import type { Channel } from "@/bridge/Channel";
import { isAppEnding } from "@/shell/endApp";
import { fitToScreen, resizeOnScreen } from "./fitToScreen";
import { openWindow } from "./openWindow";
import { openAfterClosing } from "./waitForPageAtClose";

const MAIN_WINDOW_HEIGHT = 960;
const MINIMUM_HEIGHT = 950;

let mainWindow: BrowserWindow | undefined;

/** There is none when the user has closed it and a sticky window or a download goes on. */
export const getMainWindow = (): BrowserWindow | undefined => (mainWindow?.isDestroyed() ? undefined : mainWindow);

const wantsDeveloperTools = () => !app.isPackaged && process.argv.includes("--dev-tools");

export function createWindow(): void {
  const [width, height] = fitToScreen(1500, MAIN_WINDOW_HEIGHT);
  const [minWidth, minHeight] = fitToScreen(620, MINIMUM_HEIGHT);
  mainWindow = openWindow({ width, height, minWidth, minHeight });
  if (wantsDeveloperTools()) mainWindow.webContents.openDevTools({ mode: "detach" });
}

/** Setting the size of a maximized or full-screen window would take it out of that state. */
const fillsScreen = (window: BrowserWindow) => window.isMaximized() || window.isFullScreen();

/** The page counts in its own pixels, which become larger with its text. */
export function resizeWindow(width: number, window: BrowserWindow | null): void {
  if (!window || fillsScreen(window)) return;
  const zoomedWidth = Math.round(width * window.webContents.zoomFactor);
  resizeOnScreen(window, ...fitToScreen(zoomedWidth, MAIN_WINDOW_HEIGHT, window));
}

export function setMinimumWidth(width: number): void {
  const window = getMainWindow();
  if (!window) return;
  const [minWidth, minHeight] = fitToScreen(width, MINIMUM_HEIGHT, window);
  window.setMinimumSize(minWidth, minHeight);
  // Windows and macOS apply a new minimum only at the next change of size.
  const { width: presentWidth, height } = window.getBounds();
  if (presentWidth < minWidth && !fillsScreen(window)) resizeOnScreen(window, minWidth, height);
}

/** For a start while the app is running. A window that is closing cannot be kept, so another one follows it. */
export function showMainWindow(): void {
  if (isAppEnding()) return;
  const window = getMainWindow();
  if (!window) {
    createWindow();
    return;
  }
  if (openAfterClosing(window, createWindow)) return;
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
