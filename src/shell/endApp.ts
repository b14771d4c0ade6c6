import { app } from "electron";

let isEnding = false;

/** Quits for an update or a log-off. After any other quit, a new start gets a window even while the old one closes. */
export function endApp(): void {
  isEnding = true;
  app.quit();
}

export const isAppEnding = (): boolean => isEnding;
