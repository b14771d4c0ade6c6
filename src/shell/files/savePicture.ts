import { writeFile } from "node:fs/promises";
import { app } from "electron";
import type { DrawnPicture } from "@/bridge/records";
import { discard, giveFreeName, newPartialPath } from "./partialFiles";

/** A download that the page started itself would never tell it whether the file came to be. */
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
