import { readFile } from "node:fs/promises";
import { basename } from "node:path";
import type { PastedFile } from "@/bridge/records";
import { readClipboardFiles } from "./clipboardFiles";

async function readPastedFile(path: string): Promise<PastedFile> {
  const content = await readFile(path);
  return { path, name: basename(path), size: content.length, buffer: content.toString("base64") };
}

/** All copied files or none: a part of them would be sent as if it were the whole. */
export async function pasteFiles(system: NodeJS.Platform): Promise<PastedFile[]> {
  try {
    return await Promise.all((await readClipboardFiles(system)).map(readPastedFile));
  } catch (error) {
    console.error("pasteFiles error:", error);
    return [];
  }
}
