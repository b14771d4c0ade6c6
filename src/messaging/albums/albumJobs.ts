/**
 * The database table holds the upload jobs, and the chat store mirrors it. So whatever deletes a row, such as the end
 * of its group, also stops the job's run and releases its files here.
 */
import { onTableChange } from "@/database/gate/changes";
import { keptFiles } from "@/database/keptFiles";
import { type AlbumUpload, AlbumUploadModel } from "@/database/records/AlbumUpload";
import type { MessageFile } from "@/database/records/MessageContent";
import { MessageState } from "@/database/records/MessageState";
import { changeAlbumUpload, endAlbumUpload, getAlbumUploads } from "@/database/repositories/albumUploads";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { attempt } from "@/foundation/attempt";
import { getFileContent, releasePickedFiles } from "@/media";
import { getChatStore } from "@/messaging/store/chatStore";
import { assertSameSession } from "@/services/http/sendRequest";
import { getWaitingFiles } from "./AlbumUpload";
import { albumUploadProgress } from "./albumUploadProgress";
import { cancelUpload } from "./cancelUpload";

export const listJobs = (): AlbumUpload[] =>
  Object.values(getChatStore().uploadAlbums.byGroupId)
    .flatMap((byAlbum) => Object.values(byAlbum))
    .flatMap(({ byId }) => Object.values(byId));

const findJob = (id: string) => listJobs().find((job) => job.id === id);

const waitsFor = (job: AlbumUpload | undefined, { id }: MessageFile): boolean =>
  getWaitingFiles(job?.files).some((file) => file.id === id);

function takeOver(id: string, job: AlbumUpload | undefined): void {
  const earlier = findJob(id);
  if (job) getChatStore().createOrUpdateUploadAlbums(job.groupId, [job]);
  else {
    cancelUpload(id);
    albumUploadProgress.remove(id);
    if (earlier) getChatStore().updateUploadAlbumSuccess(earlier);
  }

  const waitingIds = new Set(getWaitingFiles(job?.files).map((file) => file.id));
  const done = getWaitingFiles(earlier?.files).filter((file) => !waitingIds.has(file.id));
  if (done.length === 0) return;
  releasePickedFiles(done);
  void attempt("deleteKeptFiles", () => keptFiles.delete(done.flatMap((file) => file.id ?? [])));
}

let isFollowing = false;

/** Never unsubscribed. "all" is ignored, because only a sign-out changes all rows, and it also empties the store. */
export function followJobs(): void {
  if (isFollowing) return;
  isFollowing = true;
  onTableChange(AlbumUploadModel, (rows) => {
    if (rows !== "all") for (const [id, job] of rows) takeOver(id, job ?? undefined);
  });
}

/** Fills the chat store with the jobs that an earlier run of the app has left, and returns them. */
export async function loadJobs(): Promise<AlbumUpload[]> {
  const sessionNumber = getSessionNumber();
  followJobs();
  const jobs = await getAlbumUploads();
  assertSameSession(sessionNumber);
  for (const job of jobs) takeOver(job.id, job);
  return jobs;
}

const MOST_FILES_AT_ONCE = 10;
const MOST_BYTES_AT_ONCE = 20_000_000;

/** The next files to copy together: several photos, or one video. */
function takePortion(waiting: MessageFile[]): MessageFile[] {
  let bytes = 0;
  const end = waiting.findIndex(({ size = 0 }, index) => {
    bytes += size;
    return index === MOST_FILES_AT_ONCE || (index > 0 && bytes > MOST_BYTES_AT_ONCE);
  });
  return waiting.splice(0, end < 0 ? waiting.length : end);
}

async function copyWaitingFiles({ id, files }: AlbumUpload): Promise<void> {
  const waiting = getWaitingFiles(files);
  while (waiting.length > 0) {
    const job = findJob(id);
    const contents = takePortion(waiting).flatMap((file): [string, File][] => {
      const content = waitsFor(job, file) && getFileContent(file);
      return content ? [[file.id ?? "", content]] : [];
    });
    if (await attempt("keepFiles", () => keptFiles.put(new Map(contents)))) continue;
    for (const entry of contents) {
      // A sign-out drops the job and erases the copies.
      if (findJob(id)) await attempt("keepFile", () => keptFiles.put(new Map([entry])));
    }
  }
}

const copying = new Map<string, Promise<void>>();

/** Copies the waiting files, so that the job can go on without the originals. A file that cannot be copied is no failure. */
export function keepContents(job: AlbumUpload): Promise<void> {
  const copied = copyWaitingFiles(job).finally(() => copying.delete(job.id));
  copying.set(job.id, copied);
  return copied;
}

/** Returns nothing when no more of the job's files will be copied. */
export const getCopying = (jobId: string): Promise<void> | undefined => copying.get(jobId);

/** Ends the run, after a failure or by the user, and keeps the job so that it can be resumed. */
export async function pauseUpload({ groupId, albumId, id }: AlbumUpload): Promise<void> {
  const state = MessageState.STATE_FAILED;
  cancelUpload(id);
  albumUploadProgress.remove(id);
  // Set in the store before the table, so that the job can be resumed even if the table cannot be written.
  getChatStore().updateUploadAlbumsState(groupId, albumId, id, state);
  await attempt("pauseUpload", () => changeAlbumUpload(id, { state }));
}

/** Gives a job up, and deletes its placeholder message. Returns whether the job still existed. */
export function dropUpload(id: string): Promise<boolean> {
  cancelUpload(id);
  return endAlbumUpload(id);
}

export async function dropUploadsOf(groupId: string, albumId: string): Promise<void> {
  await Promise.all(getChatStore().uploadAlbums.byGroupId[groupId]?.[albumId]?.allIds.map(dropUpload) ?? []);
}
