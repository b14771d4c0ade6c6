import { writeFile } from "node:fs/promises";
import { app } from "electron";
import type { DrawnPicture } from "@/bridge/records";
import { discard, giveFreeName, newPartialPath } from "./partialFiles";

/** The page cannot do this itself, because a browser download does not tell its page whether the file was written. */
export async function savePicture({ name, buffer }: DrawnPicture): Promise<void> {
  const partialPath = newPartialPath(app.getPath("downloads"));
  try {
    await writeFile(partialPath, buffer, { encoding: "base64", flag: "wx" });
    await giveFreeName(partialPath, name);
  } catch (error) {
    await discard(partialPath);
    throw error;
  }
}
