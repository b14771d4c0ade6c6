/** Where the built application's files lie, seen from the built main process in `dist/shell`. */
import { join, posix, win32 } from "node:path";
import { fileURLToPath, pathToFileURL } from "node:url";

export const BRIDGE_SCRIPT = join(import.meta.dirname, "bridge.cjs");
export const PAGE_ADDRESS = pathToFileURL(join(import.meta.dirname, "../page/index.html")).href;
export const ICON = join(
  import.meta.dirname,
  "../../resources",
  process.platform === "win32" ? "icon.ico" : "icon.png",
);

/** Compares paths, since Node and the browser spell one address differently: the drive's letter, what is escaped. */
export function namesSameFile(address: string, other: string, system: NodeJS.Platform): boolean {
  const windows = system === "win32";
  try {
    const { relative } = windows ? win32 : posix;
    return relative(fileURLToPath(address, { windows }), fileURLToPath(other, { windows })) === "";
  } catch {
    return false;
  }
}

/** The whole address has to be compared, since all `file:` pages have the same origin. */
export const isOwnPage = (address: string): boolean => namesSameFile(address, PAGE_ADDRESS, process.platform);
