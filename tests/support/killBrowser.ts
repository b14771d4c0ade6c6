import { lstatSync, readlinkSync, rmSync } from "node:fs";
import { dirname, join } from "node:path";

/** Ends a browser and all its processes as a crash does. `profile` is its own data folder. */
export function killBrowser(processId: number, profile: string): void {
  if (process.platform === "win32") {
    process.kill(processId, "SIGKILL");
    return;
  }
  process.kill(-processId, "SIGKILL");
  // Chromium has a temporary folder for its socket, which it only removes when it ends normally. Its shell has none.
  const socket = join(profile, "SingletonSocket");
  if (lstatSync(socket, { throwIfNoEntry: false }))
    rmSync(dirname(readlinkSync(socket)), { recursive: true, force: true });
}
