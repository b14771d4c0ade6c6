/*
 * Puts one file on the clipboard and reads the paths of copied files back, preferring the list of
 * file addresses and turning to the single Windows name only when that list is empty.
 */
import { fileURLToPath, pathToFileURL } from "node:url";
import { ClipboardItem, clipboard } from "electron";

/** Electron turns this into each system's own list of copied files, and back. */
const FILE_LIST = "text/uri-list";
/** Some Windows programs look for this one only. It holds a single path. */
const WINDOWS_FILE_NAME = 'electron application/osclipboard;format="FileNameW"';

export function writeClipboardFile(path: string, system: NodeJS.Platform): Promise<void> {
  const formats: Record<string, Blob> = { [FILE_LIST]: new Blob([pathToFileURL(path).href]) };
  // The name is stored as UTF-16 with a closing zero, which the reader splits off again.
  if (system === "win32") formats[WINDOWS_FILE_NAME] = new Blob([Buffer.from(`${path}\0`, "utf16le")]);
  return clipboard.write([new ClipboardItem(formats)]);
}

export async function readClipboardFiles(system: NodeJS.Platform): Promise<string[]> {
  const items = await clipboard.read();
  const read = async (type: string, encoding: BufferEncoding): Promise<string> => {
    // A missing format reads as empty text, and so ends as no paths instead of an error.
    const content = await items.find((item) => item.types.includes(type))?.getType(type);
    return content instanceof Blob ? Buffer.from(await content.arrayBuffer()).toString(encoding) : "";
  };

  // Drops blank lines, comments and web addresses, which fileURLToPath would throw on.
  const addresses = (await read(FILE_LIST, "utf8")).split(/\r?\n/).filter((line) => line.startsWith("file:"));
  if (addresses.length > 0 || system !== "win32") return addresses.map((address) => fileURLToPath(address));
  return (await read(WINDOWS_FILE_NAME, "utf16le")).split("\0").filter((path) => path !== "");
}
