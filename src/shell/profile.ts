/** The folder in which the app keeps everything of one user. */
import { mkdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { app } from "electron";
import { getLocalServiceUrl } from "./getLocalServiceUrl";

const PROFILE_OPTION = "--profile=";

/**
 * A development run never uses a folder of the installed app: it would send that session's token to the local service,
 * and the refusal would sign the user out and erase their data. The suffix ".development" begins with a dot, which no
 * profile's suffix does, so the folders cannot coincide.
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
 * Throws when no file can be created where Electron keeps its single-instance lock. The lock is refused then, too, as if
 * the app were open already.
 */
export function assertWritable(): void {
  // On Linux and macOS, a part of the lock lies in the folder for temporary files.
  for (const folder of [app.getPath("userData"), tmpdir()]) {
    const file = join(folder, `quillet-${process.pid}`);
    try {
      writeFileSync(file, "");
    } catch (error) {
      const hint = "The disk may be full, or the folder protected.";
      throw new Error(`No file can be written into ${folder}. ${hint}`, { cause: error });
    }
    rmSync(file);
  }
}

/**
 * Returns whether the profile's content came from an earlier run of the local service, which forgets everything when it
 * ends. Each run has an address of its own, which is noted in the profile; so this is true only once per run.
 */
export function noteLocalService(): boolean {
  const url = getLocalServiceUrl();
  if (!url) return false;
  const address = process.env.QUILLET_SERVICE_RUN || url;
  const file = join(app.getPath("userData"), "local-service");
  // Opened for appending, because that creates the file in a new profile.
  const former = readFileSync(file, { encoding: "utf8", flag: "a+" });
  if (former === address) return false;
  writeFileSync(file, address);
  return former !== "";
}
