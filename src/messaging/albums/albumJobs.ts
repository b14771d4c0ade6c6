/**
 * The table is the truth of the jobs, and the chat store follows it. So whatever deletes a row, be it the end of its
 * group, ends the run and frees the files here.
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

/** For the life of the page, from its first job on. Only a sign-out changes all rows, and that empties the store too. */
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

/** Copies the waiting files for a run after a restart. A job whose files cannot be kept runs all the same. */
export async function keepContents({ id, files }: AlbumUpload): Promise<void> {
  for (const file of getWaitingFiles(files)) {
    const content = waitsFor(findJob(id), file) && getFileContent(file);
    if (content) await attempt("keepFile", () => keptFiles.put(file.id ?? "", content));
  }
}

/** Ends the run and leaves the job to be resumed, after a failure as after a pause. */
export async function pauseUpload({ groupId, albumId, id }: AlbumUpload): Promise<void> {
  const state = MessageState.STATE_FAILED;
  cancelUpload(id);
  albumUploadProgress.remove(id);
  // Ahead of the table, so that it can be resumed even when that cannot be written.
  getChatStore().updateUploadAlbumsState(groupId, albumId, id, state);
  await attempt("pauseUpload", () => changeAlbumUpload(id, { state }));
}

/** Ends a job without success, and deletes its placeholder. Returns whether it was still there. */
export function dropUpload(id: string): Promise<boolean> {
  cancelUpload(id);
  return endAlbumUpload(id);
}

export async function dropUploadsOf(groupId: string, albumId: string): Promise<void> {
  await Promise.all(getChatStore().uploadAlbums.byGroupId[groupId]?.[albumId]?.allIds.map(dropUpload) ?? []);
}
