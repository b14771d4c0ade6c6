import { writeFile } from "node:fs/promises";
import { shell } from "electron";
import type { DownloadRequest } from "@/bridge/records";
import { showNotification } from "@/shell/notifications/showNotification";
import { forgetPickedFolders, mayDownloadInto } from "./downloadFolders";
import { type DownloadBatch, inDownloadTurn, isUnderWay } from "./downloadTurns";
import { isSafeToOpen, toSafeFileName } from "./fileNames";
import { markAsDownload } from "./markAsDownload";
import { discard, giveFreeName, newPartialPath } from "./partialFiles";
import { requestFile } from "./requestFile";

interface Batch extends DownloadBatch {
  failedNames: string[];
  /** Of the file that was saved last. */
  savedPath?: string;
  /** Says how the user hears of the result. */
  announced?: DownloadRequest;
}

let album: Batch | undefined;

/** The files of an album come one by one, and only the last of them is to be announced. */
function findBatch(request: DownloadRequest): Batch {
  const batch: Batch = album && isUnderWay(album) ? album : { running: 0, waiting: [], failedNames: [] };
  album = request.isShowNoti ? undefined : batch;
  if (request.isShowNoti) batch.announced = request;
  return batch;
}

let session = new AbortController();

/** For a sign-out. What has begun still arrives, but whoever uses the computer next does not hear of it. */
export function forgetDownloads(): void {
  session.abort();
  session = new AbortController();
  forgetPickedFolders();
}

async function fetchInto(path: string, url: string): Promise<void> {
  const { body } = await requestFile(url, { mayBePlain: () => true });
  try {
    await writeFile(path, body, { flag: "wx" });
  } finally {
    body.destroy();
  }
}

/** Never touches a file that is already there. Returns the path, or nothing after a failure. */
async function save({ url, name, folder }: DownloadRequest): Promise<string | undefined> {
  const partialPath = newPartialPath(folder);
  try {
    if (!mayDownloadInto(folder)) throw new Error("The user has not picked its folder");
    await fetchInto(partialPath, url);
    await markAsDownload(partialPath, process.platform);
    return await giveFreeName(partialPath, name);
  } catch (error) {
    console.error(`[shell] A download failed: ${error}`);
    await discard(partialPath);
    return undefined;
  }
}

async function openPath(path: string): Promise<void> {
  const failure = await shell.openPath(path);
  if (failure) console.error(`[shell] A download could not be opened: ${failure}`);
}

async function announce({ failedNames: [firstName, ...otherNames], savedPath, announced }: Batch): Promise<void> {
  if (firstName) showNotification("Download failed", [firstName, otherNames.length].filter(Boolean).join(" +"));
  if (!savedPath || !announced) return;
  const result = announced.isOpenFile && isSafeToOpen(savedPath) ? savedPath : announced.folder;
  showNotification("Download completed", savedPath, () => void openPath(result));
  await openPath(result);
}

/** Saves the file in its turn. An album is announced once, when its last file has ended. */
export async function downloadFile(request: DownloadRequest): Promise<void> {
  const { signal } = session;
  const batch = findBatch(request);
  await inDownloadTurn(batch, async () => {
    if (signal.aborted) return;
    const path = await save(request);
    if (path) batch.savedPath = path;
    else batch.failedNames.push(toSafeFileName(request.name));
  });
  if (!signal.aborted && !isUnderWay(batch)) await announce(batch);
}
