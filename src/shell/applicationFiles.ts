/** Where the built application's files lie, seen from the built main process in `dist/shell`. */
import { join } from "node:path";
import { pathToFileURL } from "node:url";

export const BRIDGE_SCRIPT = join(import.meta.dirname, "bridge.cjs");
export const PAGE_ADDRESS = pathToFileURL(join(import.meta.dirname, "../page/index.html")).href;
export const ICON = join(
  import.meta.dirname,
  "../../resources",
  process.platform === "win32" ? "icon.ico" : "icon.png",
);

/** Compares whole addresses, since every page from a file has the same origin, "null". */
export const isOwnPage = (address: string): boolean => address.split(/[?#]/, 1)[0] === PAGE_ADDRESS;
