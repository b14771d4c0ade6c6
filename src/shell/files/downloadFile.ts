import { open } from "node:fs/promises";
import { net, shell } from "electron";
import type { DownloadRequest } from "@/bridge/records";
import { showNotification } from "@/shell/notifications/showNotification";
import { isRunnable, toSafeFileName } from "./fileNames";
import { discard, giveFreeName, newPartialPath } from "./partialFiles";

async function fetchInto(path: string, url: string): Promise<void> {
  // The host's network stack would also read local files.
  if (!["http:", "https:"].includes(new URL(url).protocol)) throw new Error("Not a web address");
  const file = await open(path, "wx");
  try {
    const response = await net.fetch(url);
    if (!response.ok) {
      await response.body?.cancel();
      throw new Error(`HTTP ${response.status}`);
    }
    await response.body?.pipeTo(new WritableStream({ write: (chunk) => file.appendFile(chunk) }));
  } finally {
    await file.close();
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
    await fetchInto(partialPath, url);
    path = await giveFreeName(partialPath, name);
  } catch (error) {
    console.error(`[shell] A download failed: ${error}`);
    await discard(partialPath);
    showNotification("Download failed", toSafeFileName(name));
    return;
  }
  if (!isShowNoti) return;
  const result = isOpenFile && !isRunnable(path) ? path : folder;
  showNotification("Download completed", path, () => void openPath(result));
  await openPath(result);
}
