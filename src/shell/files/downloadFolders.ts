/**
 * The folders that downloads may go to: those that the user has picked, and those of the profile. Otherwise a page that
 * was taken over could put a program where the system starts it at the next sign-in.
 */
import { readFileSync, rmSync, writeFileSync } from "node:fs";
import { join, resolve } from "node:path";
import { app, type BrowserWindow, dialog } from "electron";
import { liesInProfile } from "./createProfileFolder";

/** Directly in the profile folder, where no download may go, so that none can replace this file. */
const getFile = () => join(app.getPath("userData"), "download-folders");

function readPicked(): string[] {
  try {
    return JSON.parse(readFileSync(getFile(), "utf8"));
  } catch {
    return [];
  }
}

/** Returns nothing when the user cancels. The folder stays allowed until the sign-out, also over restarts. */
export async function pickDownloadFolder(title: string, window: BrowserWindow | null): Promise<string | undefined> {
  if (!window) return undefined;
  const { canceled, filePaths } = await dialog.showOpenDialog(window, { title, properties: ["openDirectory"] });
  const folder = canceled ? undefined : filePaths[0];
  if (folder) writeFileSync(getFile(), JSON.stringify([...new Set([...readPicked(), folder])]));
  return folder;
}

export const forgetPickedFolders = (): void => rmSync(getFile(), { force: true });

export const mayDownloadInto = (folder: string): boolean =>
  liesInProfile(resolve(folder)) || readPicked().includes(folder);
