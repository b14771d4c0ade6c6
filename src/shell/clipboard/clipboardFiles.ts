/** Files on the clipboard, in the formats that each system's file manager uses. */
import { fileURLToPath } from "node:url";
import { ClipboardItem, clipboard } from "electron";
import { parsePathList, toPropertyList } from "./propertyList";

/** All copied files, as Electron lists them; "FileNameW" below holds only one of them. */
const FILE_LIST = "text/uri-list";
const WINDOWS_FILE_NAME = 'electron application/osclipboard;format="FileNameW"';
const MAC_FILE_NAMES = 'electron application/osclipboard;format="NSFilenamesPboardType"';

export function writeClipboardFile(path: string, system: NodeJS.Platform): Promise<void> {
  const write = (type: string, bytes: Uint8Array<ArrayBuffer>) =>
    clipboard.write([new ClipboardItem({ [type]: new Blob([bytes]) })]);
  if (system === "win32") return write(WINDOWS_FILE_NAME, Buffer.from(`${path}\0`, "utf16le"));
  if (system === "darwin") return write(MAC_FILE_NAMES, Buffer.from(toPropertyList(path)));
  return clipboard.writeText(path);
}

export async function readClipboardFiles(system: NodeJS.Platform): Promise<string[]> {
  const items = await clipboard.read();
  const read = async (type: string, encoding: BufferEncoding): Promise<string> => {
    const content = await items.find((item) => item.types.includes(type))?.getType(type);
    return content instanceof Blob ? Buffer.from(await content.arrayBuffer()).toString(encoding) : "";
  };

  const readFileList = async () =>
    (await read(FILE_LIST, "utf8"))
      .split(/\r?\n/)
      .filter((line) => line.startsWith("file:"))
      .map((address) => fileURLToPath(address));

  if (system === "darwin") {
    const paths = parsePathList(await read(MAC_FILE_NAMES, "utf8"));
    return paths.length > 0 ? paths : readFileList();
  }
  if (system !== "win32") return [];
  const paths = await readFileList();
  if (paths.length > 0) return paths;
  return (await read(WINDOWS_FILE_NAME, "utf16le")).split("\0").filter((path) => path !== "");
}
