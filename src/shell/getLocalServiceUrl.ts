import { app } from "electron";

/** An installed application never lets the environment choose where it sends passwords. */
export const getLocalServiceUrl = (): string | undefined =>
  app.isPackaged ? undefined : process.env.QUILLET_SERVICE_URL || undefined;
