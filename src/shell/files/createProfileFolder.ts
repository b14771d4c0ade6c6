import { mkdir } from "node:fs/promises";
import { join, sep } from "node:path";
import { app } from "electron";

/** Expects a path without "..". The profile's own folder is not in it. */
export const liesInProfile = (folder: string): boolean => folder.startsWith(app.getPath("userData") + sep);

/** Returns the path even when the folder could not be made: whoever writes there reports that failure. */
export async function createProfileFolder(name: string): Promise<string> {
  const folder = join(app.getPath("userData"), name);
  if (!liesInProfile(folder)) throw new Error("The folder would lie outside the profile");
  await mkdir(folder, { recursive: true }).catch((error) => console.error("Error creating directory:", error));
  return folder;
}
