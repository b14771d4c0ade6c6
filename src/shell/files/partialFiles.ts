/** A download is written under a name of its own and gets its real name only when it is whole. */
import { randomUUID } from "node:crypto";
import { rename, rm, writeFile } from "node:fs/promises";
import { dirname, join, parse } from "node:path";
import { toSafeFileName } from "./fileNames";

export const newPartialPath = (folder: string): string => join(folder, `${randomUUID()}.download`);

/** Creating the file is the test, so that two downloads cannot both find one name free. */
async function claim(path: string): Promise<boolean> {
  try {
    await writeFile(path, "", { flag: "wx" });
    return true;
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === "EEXIST") return false;
    throw error;
  }
}

/** Renames the file to `wantedName`, or to "name (1).ext" and so on when that is taken, and returns its path. */
export async function giveFreeName(partialPath: string, wantedName: string): Promise<string> {
  const { name, ext } = parse(toSafeFileName(wantedName));
  for (let copy = 0; ; copy++) {
    const path = join(dirname(partialPath), copy === 0 ? name + ext : `${name} (${copy})${ext}`);
    if (!(await claim(path))) continue;
    try {
      await rename(partialPath, path);
      return path;
    } catch (error) {
      await discard(path);
      throw error;
    }
  }
}

/** Never fails: it is called while another failure is being reported. */
export const discard = (path: string): Promise<void> =>
  rm(path, { force: true }).catch((error) => console.error(`[shell] A partial file stays behind: ${error}`));
