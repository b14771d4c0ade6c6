import { mkdir } from "node:fs/promises";
import { join, sep } from "node:path";
import { app } from "electron";

/** Returns the path even when the folder could not be made: whoever writes there reports that failure. */
export async function createProfileFolder(name: string): Promise<string> {
  const profile = app.getPath("userData");
  const folder = join(profile, name);
  if (!folder.startsWith(profile + sep)) throw new Error("The folder would lie outside the profile");
  await mkdir(folder, { recursive: true }).catch((error) => console.error("Error creating directory:", error));
  return folder;
}
