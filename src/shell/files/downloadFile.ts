import { rmSync } from "node:fs";
import { writeFile } from "node:fs/promises";
import { setTimeout as pause } from "node:timers/promises";
import { shell } from "electron";
import type { DownloadRequest } from "@/bridge/records";
import { endWhenIdle } from "@/shell/endApp";
import { showNotification } from "@/shell/notifications/showNotification";
import { forgetPickedFolders, mayDownloadInto } from "./downloadFolders";
import { type DownloadBatch, inDownloadTurn, isUnderWay } from "./downloadTurns";
import { isSafeToOpen, toSafeFileName } from "./fileNames";
import { markAsDownload } from "./markAsDownload";
import { discard, giveFreeName, newPartialPath } from "./partialFiles";
import { PassingFailure, requestFile } from "./requestFile";

interface Batch extends DownloadBatch {
  size: number;
  savedCount: number;
  failedNames: string[];
  /** No file has come for minutes. */
  isLineLost: boolean;
  /** Of the file that was saved last. */
  savedPath?: string;
  /** Says how the user hears of the result. */
  announced?: DownloadRequest;
}

let album: Batch | undefined;

/** The files of an album come one by one, and only the last of them is to be announced. */
function findBatch(request: DownloadRequest): Batch {
  const batch: Batch =
    album && isUnderWay(album)
      ? album
      : { running: 0, waiting: [], size: 0, savedCount: 0, failedNames: [], isLineLost: false };
  batch.size++;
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

const partialPaths = new Set<string>();
const quit = new AbortController();

/** Otherwise parts of files would stay in the user's folder, under odd names. Electron goes on for a moment after this. */
process.on("exit", () => {
  session.abort();
  quit.abort();
  for (const path of partialPaths) rmSync(path, { force: true });
});

async function fetchInto(path: string, url: string): Promise<void> {
  const { body } = await requestFile(url, { mayBePlain: () => true, signal: quit.signal });
  try {
    await writeFile(path, body, { flag: "wx" });
  } finally {
    body.destroy();
  }
}

/** Never touches a file that is already there. Returns the path. */
async function save({ url, name, folder }: DownloadRequest): Promise<string> {
  const partialPath = newPartialPath(folder);
  partialPaths.add(partialPath);
  try {
    if (!mayDownloadInto(folder)) throw new Error("The user has not picked its folder");
    await fetchInto(partialPath, url);
    await markAsDownload(partialPath, process.platform);
    return await giveFreeName(partialPath, name);
  } catch (error) {
    console.error(`[shell] A download failed: ${error}`);
    await discard(partialPath);
    throw error;
  } finally {
    partialPaths.delete(partialPath);
  }
}

/** A file that fails so often while others come is given up, because the line is not to blame. */
const MOST_FAILURES = 4;
/** By then, the line has been broken for four minutes. */
const MOST_FAILURES_OF_LINE = 6;

/**
 * While the line is broken, a file of an album keeps its turn, so that the next ones wait too instead of failing all at
 * once. A single file is tried only once, because its user is waiting. Returns nothing after a failure.
 */
async function saveOf(batch: Batch, request: DownloadRequest, signal: AbortSignal): Promise<string | undefined> {
  let failures = 0;
  let savedBefore: number | undefined;
  while (!signal.aborted) {
    try {
      return await save(request);
    } catch (error) {
      if (!(error instanceof PassingFailure) || batch.size === 1 || batch.isLineLost) break;
      savedBefore ??= batch.savedCount;
      const isLineGood = batch.savedCount > savedBefore;
      failures += error.weight;
      if (failures >= (isLineGood ? MOST_FAILURES : MOST_FAILURES_OF_LINE)) {
        batch.isLineLost = !isLineGood;
        break;
      }
    }
    await pause(2000 * 3 ** (failures - 1), undefined, { signal }).catch(() => {});
  }
  return undefined;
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

/** In milliseconds. Some systems remove the notifications of an app that has ended. */
const TIME_TO_READ = 10_000;
let ending: NodeJS.Timeout | undefined;

/** Saves the file in its turn. An album is announced once, when its last file has ended. */
export async function downloadFile(request: DownloadRequest): Promise<void> {
  const { signal } = session;
  const batch = findBatch(request);
  await inDownloadTurn(batch, async () => {
    const path = await saveOf(batch, request, signal);
    if (!path) {
      batch.failedNames.push(toSafeFileName(request.name));
      return;
    }
    batch.savedPath = path;
    batch.savedCount++;
    batch.isLineLost = false;
  });
  if (isUnderWay(batch)) return;
  clearTimeout(ending);
  ending = setTimeout(endWhenIdle, TIME_TO_READ);
  if (!signal.aborted) await announce(batch);
}
