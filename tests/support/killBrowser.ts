import { readlinkSync, rmSync } from "node:fs";
import { dirname, join } from "node:path";

/** Ends a browser and all its processes as a crash does. `profile` is its own data folder. */
export function killBrowser(processId: number, profile: string): void {
  if (process.platform === "win32") {
    process.kill(processId, "SIGKILL");
    return;
  }
  process.kill(-processId, "SIGKILL");
  // The browser has a temporary folder for its socket, which it only removes when it ends normally.
  rmSync(dirname(readlinkSync(join(profile, "SingletonSocket"))), { recursive: true, force: true });
}
