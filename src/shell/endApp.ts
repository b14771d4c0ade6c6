import { app, BrowserWindow } from "electron";
import { hasDownloads } from "./files/downloadTurns";

let isEnding = false;

/** Quits for an update or a log-off. After any other quit, a new start gets a window even while the old one closes. */
export function endApp(): void {
  isEnding = true;
  app.quit();
}

export const isAppEnding = (): boolean => isEnding;

/** The app outlives its last window until its downloads have ended: nobody would hear that an album is incomplete. */
export function endWhenIdle(): void {
  if (isEnding || (BrowserWindow.getAllWindows().length === 0 && !hasDownloads())) app.quit();
}
