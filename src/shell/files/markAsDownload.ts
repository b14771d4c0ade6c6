import { execFile } from "node:child_process";
import { writeFile } from "node:fs/promises";
import { promisify } from "node:util";

const INTERNET_ZONE = "[ZoneTransfer]\r\nZoneId=3\r\n";

/** The value of macOS's quarantine attribute: a browser's usual flags, the time in hexadecimal seconds, the program. */
const describeQuarantine = () => `0081;${Math.floor(Date.now() / 1000).toString(16)};Quillet;`;

/**
 * Tells the system that a file came from the network, so that it warns before running it and office programs open it
 * protected. The mark moves with the file. Never fails: some file systems, those of memory sticks for one, keep none.
 */
export async function markAsDownload(path: string, system: NodeJS.Platform): Promise<void> {
  try {
    if (system === "win32") await writeFile(`${path}:Zone.Identifier`, INTERNET_ZONE);
    if (system === "darwin") {
      await promisify(execFile)("/usr/bin/xattr", ["-w", "com.apple.quarantine", describeQuarantine(), path]);
    }
  } catch (error) {
    console.error(`[shell] A file could not be marked as a download: ${error}`);
  }
}
