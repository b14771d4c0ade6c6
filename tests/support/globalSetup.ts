import { existsSync } from "node:fs";
import { buildApp } from "./buildApp";
import { buildGallery } from "./buildGallery";

/**
 * Draws the same as Chromium and starts with a third of the work, since it has no windows of its own. Not Debian's command
 * for it, which is a script: killed, it would leave the browser running.
 */
const HEADLESS_SHELL = "/usr/lib/chromium/chromium-headless-shell";

export async function setup(): Promise<() => Promise<void>> {
  // Chromium decodes file names by the locale. Without a valid one, it could not open a file with a Korean name.
  if (process.platform === "linux") process.env.LC_ALL = "C.UTF-8";
  if (!process.env.CHROMIUM && existsSync(HEADLESS_SHELL)) process.env.CHROMIUM = HEADLESS_SHELL;
  const removals = await Promise.all([buildApp(), buildGallery()]);
  return async () => {
    for (const remove of removals) await remove();
  };
}
