/** The folder in which the app keeps everything of one user. */
import { mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { app } from "electron";
import { getLocalServiceUrl } from "./getLocalServiceUrl";

const PROFILE_OPTION = "--profile=";

/**
 * An unpackaged run never gets a folder of the installed app: it would show that session to the local service, whose
 * refusal erases the user's data. Its mark begins with a dot, so that no profile's name leads to the same folder.
 */
export function chooseProfileFolder(options: readonly string[]): void {
  const name = options.find((option) => option.startsWith(PROFILE_OPTION))?.slice(PROFILE_OPTION.length);
  const suffix = (app.isPackaged ? "" : ".development") + (name ? `-${encodeURIComponent(name)}` : "");
  if (!suffix) return;
  const folder = app.getPath("userData") + suffix;
  // Electron takes only a folder that exists.
  mkdirSync(folder, { recursive: true, mode: 0o700 });
  app.setPath("userData", folder);
}

/**
 * A local service forgets everything when it ends, and each listens at an address of its own. Notes the present one in
 * the profile and tells, once, that what the profile holds came from another.
 */
export function noteLocalService(): boolean {
  const address = getLocalServiceUrl();
  if (!address) return false;
  const file = join(app.getPath("userData"), "local-service");
  // Appending makes the file that a new profile lacks.
  const former = readFileSync(file, { encoding: "utf8", flag: "a+" });
  if (former === address) return false;
  writeFileSync(file, address);
  return former !== "";
}
