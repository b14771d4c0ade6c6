import { writeFile } from "node:fs/promises";
import { shell } from "electron";
import type { DownloadRequest } from "@/bridge/records";
import { showNotification } from "@/shell/notifications/showNotification";
import { mayDownloadInto } from "./downloadFolders";
import { isSafeToOpen, toSafeFileName } from "./fileNames";
import { markAsDownload } from "./markAsDownload";
import { discard, giveFreeName, newPartialPath } from "./partialFiles";
import { requestFile } from "./requestFile";

async function fetchInto(path: string, url: string): Promise<void> {
  const { body } = await requestFile(url, { mayBePlain: () => true });
  try {
    await writeFile(path, body, { flag: "wx" });
  } finally {
    body.destroy();
  }
}

async function openPath(path: string): Promise<void> {
  const failure = await shell.openPath(path);
  if (failure) console.error(`[shell] A download could not be opened: ${failure}`);
}

/** Saves a file without ever touching one that is already there. */
export async function downloadFile({ url, name, folder, isShowNoti, isOpenFile }: DownloadRequest): Promise<void> {
  const partialPath = newPartialPath(folder);
  let path: string;
  try {
    if (!mayDownloadInto(folder)) throw new Error("The user has not picked its folder");
    await fetchInto(partialPath, url);
    await markAsDownload(partialPath, process.platform);
    path = await giveFreeName(partialPath, name);
  } catch (error) {
    console.error(`[shell] A download failed: ${error}`);
    await discard(partialPath);
    showNotification("Download failed", toSafeFileName(name));
    return;
  }
  if (!isShowNoti) return;
  const result = isOpenFile && isSafeToOpen(path) ? path : folder;
  showNotification("Download completed", path, () => void openPath(result));
  await openPath(result);
}
