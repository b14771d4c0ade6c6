import type { AlbumUpload } from "@/database/records/AlbumUpload";
import { MessageModel } from "@/database/records/Message";
import { MessageState } from "@/database/records/MessageState";
import { addAlbumUpload, changeAlbumUpload } from "@/database/repositories/albumUploads";
import type { TimeInput } from "@/database/schema/columns";
import { attempt } from "@/foundation/attempt";
import { storeBeforeClosing } from "@/foundation/closing";
import { delay } from "@/foundation/delay";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { logFailure } from "@/foundation/logFailure";
import { getUid } from "@/foundation/storage/session";
import { releasePickedFiles } from "@/media";
import type { SendCallbacks } from "@/messaging/sending/sendMessage";
import { getChatStore } from "@/messaging/store/chatStore";
import { retryPause } from "@/services/requests/retryPause";
import { countUploadedFiles, summarizeFiles } from "./AlbumUpload";
import { followJobs, keepContents, loadJobs } from "./albumJobs";
import { hasRun, registerUpload } from "./cancelUpload";
import { sendUploadAlbums, type UploadFailures } from "./sendUploadAlbums";

declare module "@/foundation/events/AppEvent" {
  interface AppEventPayloads {
    /** A new job is about to be stored. */
    [AppEvent.UPLOAD_ALBUM_ID]: Pick<AlbumUpload, "groupId" | "albumId" | "id">;
  }
}

async function storeNewJob(job: AlbumUpload, scheduleAt: TimeInput | undefined): Promise<AlbumUpload> {
  const { groupId, albumId, id, name, files } = job;
  const data = { id: albumId, group_id: groupId, name, upload_id: id, ...summarizeFiles(files) };
  try {
    eventBus.emit(AppEvent.UPLOAD_ALBUM_ID, { groupId, albumId, id });
    const placeholder = MessageModel.generateAlbumMessage(groupId, getUid() ?? "", data, scheduleAt);
    const storing = addAlbumUpload(job, placeholder);
    // The picked files can be read only until the app closes, so closing waits for their copies.
    void attempt("keepContents", () => storeBeforeClosing(storing.then(keepContents)));
    return await storing;
  } catch (error) {
    releasePickedFiles(files);
    throw error;
  }
}

/**
 * Takes the job up again after a failure that may pass, with exponential backoff. The pause counts as a run, so whatever
 * ends or resumes the job meanwhile also ends the pause.
 */
async function runUntilDone(
  job: AlbumUpload,
  signal: AbortSignal,
  callbacks: SendCallbacks,
  failuresInARow = 0,
  uploadFailures: UploadFailures = new Map(),
): Promise<void> {
  const mayPass = await sendUploadAlbums(job, signal, callbacks, uploadFailures);
  if (!mayPass || hasRun(job.id)) return;
  const next = registerUpload(job.id);
  await delay(retryPause(failuresInARow));
  if (next.aborted) return;
  const resumed = await changeAlbumUpload(job.id, { state: MessageState.STATE_SENDING });
  if (!resumed || next.aborted) return;
  const hasAdvanced = countUploadedFiles(resumed.files) > countUploadedFiles(job.files);
  await runUntilDone(resumed, next, {}, hasAdvanced ? 1 : failuresInARow + 1, uploadFailures);
}

/**
 * Stores a new job with its placeholder message, or resumes a stored one, and starts a run of it. Returns whether it
 * could be stored. Neither callback is called when the run is cancelled.
 */
export async function submitUploadAlbums(
  job: AlbumUpload,
  scheduleAt?: TimeInput,
  callbacks: SendCallbacks = {},
): Promise<boolean> {
  followJobs();
  const signal = registerUpload(job.id);
  const isNew = !job.messageId && getChatStore().hasStartUploadAlbum(job.groupId, job.albumId, job.id);
  try {
    // The run continues from the stored row, because the caller's copy may not contain the last run's progress.
    const stored = await (isNew
      ? storeNewJob(job, scheduleAt)
      : changeAlbumUpload(job.id, { state: MessageState.STATE_SENDING }));
    if (stored && !signal.aborted) void attempt("runUntilDone", () => runUntilDone(stored, signal, callbacks));
    return true;
  } catch (error) {
    logFailure("submitUploadAlbums", error, job.id);
    await attempt("submitUploadAlbums", () => callbacks.onFailure?.(error));
    return false;
  }
}

/** Resumes all stored jobs, in the order in which they were created. */
export async function sendFailUploadAlbums(): Promise<void> {
  await Promise.all((await loadJobs()).map((job) => submitUploadAlbums(job)));
}
