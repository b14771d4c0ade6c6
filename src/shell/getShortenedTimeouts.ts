import { app } from "electron";

/** Lets a test of the whole app see a time-out without waiting for it. An installed application takes none. */
export const getShortenedTimeouts = (): Record<string, number> | undefined =>
  app.isPackaged || !process.env.QUILLET_TIMEOUTS ? undefined : JSON.parse(process.env.QUILLET_TIMEOUTS);
