import { readlinkSync, rmSync } from "node:fs";
import { dirname, join } from "node:path";

/** Ends a browser and all its processes as a crash does. `profile` is its own data folder. */
export function killBrowser(processId: number, profile: string): void {
  if (process.platform === "win32") {
    process.kill(processId, "SIGKILL");
    return;
  }
  process.kill(-processId, "SIGKILL");
  // Its socket has a folder among the system's temporary files, which only an orderly end removes.
  rmSync(dirname(readlinkSync(join(profile, "SingletonSocket"))), { recursive: true, force: true });
}
