/**
 * One run of an album upload job. A pause, a later run and the end of the job all abort the run's signal, which is
 * checked after every wait: an aborted run writes nothing more.
 */
import type { AlbumUpload } from "@/database/records/AlbumUpload";
import { MessageModel } from "@/database/records/Message";
import type { MessageFile } from "@/database/records/MessageContent";
import { changeAlbumUpload, endAlbumUpload } from "@/database/repositories/albumUploads";
import { getMessageById } from "@/database/repositories/messageQueries";
import { attempt } from "@/foundation/attempt";
import { logFailure } from "@/foundation/logFailure";
import { showErrorToast } from "@/kit/feedback/toasts";
import { FileDataModel } from "@/media";
import type { SendCallbacks } from "@/messaging/sending/sendMessage";
import { submitMessage } from "@/messaging/sending/submitMessage";
import { getChatStore } from "@/messaging/store/chatStore";
import { ChatService } from "@/services/api/ChatService";
import type { Album } from "@/services/api/chat/albumOperations";
import { getErrorCode, getErrorMessage } from "@/services/http/ApiError";
import { isPassingFailure, isRefusal } from "@/services/http/failureKinds";
import { ResponseCode } from "@/services/http/ResponseCode";
import { getSocketState, SocketState } from "@/services/socket/SocketState";
import { countUploadedFiles, getWaitingFiles, summarizeFiles } from "./AlbumUpload";
import { dropUpload, pauseUpload } from "./albumJobs";
import { albumUploadProgress } from "./albumUploadProgress";
import { showLeftOut } from "./showLeftOut";
import { LostContentError, uploadAlbumFile } from "./uploadAlbumFile";

/** By job id: requests that add pictures. They cannot be aborted, so they may outlive their run. */
const additionsUnderWay = new Map<string, Promise<unknown>>();

async function inRun<Result>(signal: AbortSignal, work: Promise<Result>): Promise<Result> {
  const result = await work;
  signal.throwIfAborted();
  return result;
}

/** The service refuses all files for now. */
const isBusy = (error: unknown): boolean => getErrorCode(error) === ResponseCode.TOO_MANY_REQUESTS;

/** By file id: of each failure that may pass, whether it counts towards the most that a file may have in any case. */
export type UploadFailures = Map<string, boolean[]>;

/** A file that fails so often while others go up is given up, because the line is not to blame. */
const MOST_FAILURES = 6;
/**
 * After so many answers, a file is given up in any case. That takes half an hour when none of them goes up: a service
 * that is down for some minutes must not cost the album its pictures.
 */
const MOST_FAILED_ANSWERS = 40;

/** Whether a later file has gone up, or all others have. */
function isLeftBehind(file: MessageFile, files: readonly MessageFile[]): boolean {
  // While even the last two wait, there may be an outage, and the album has to wait for them in any case.
  if (countUploadedFiles(files.slice(-2)) === 0) return false;
  return getWaitingFiles(files).length === 1 || countUploadedFiles(files.slice(files.indexOf(file))) > 0;
}

function isGivenUp(
  file: MessageFile,
  error: unknown,
  files: readonly MessageFile[],
  uploadFailures: UploadFailures,
): boolean {
  if (error instanceof LostContentError) return true;
  if (isBusy(error)) return false;
  if (!isPassingFailure(error)) return isRefusal(error);
  // The line is down, so the file is not to blame.
  if (getSocketState() !== SocketState.REGISTERED) return false;
  const { id = "" } = file;
  // Some networks cut every upload, which must not cost the album all its pictures. So what has no answer counts only
  // for the last two.
  const hasFewLeft = countUploadedFiles(files) > 0 && getWaitingFiles(files).length <= 2;
  const failures = [...(uploadFailures.get(id) ?? []), hasFewLeft || getErrorCode(error) !== undefined];
  uploadFailures.set(id, failures);
  if (failures.length >= MOST_FAILURES && isLeftBehind(file, files)) return true;
  return failures.filter(Boolean).length >= MOST_FAILED_ANSWERS;
}

/** After this time, refusals are told before the end of the run: the storage may be full, and nothing more may go up. */
const PATIENCE_MILLISECONDS = 10_000;

/**
 * Uploads the files one after the other, and stores the outcome of each at once. A file that can never go up is left
 * out. After any other failure, the rest is still tried before this rejects.
 */
async function uploadWaitingFiles(
  job: AlbumUpload,
  signal: AbortSignal,
  uploadFailures: UploadFailures,
): Promise<readonly MessageFile[]> {
  const begun = Date.now();
  let { files } = job;
  let failure: unknown;
  const leftOut = new Map<MessageFile, string>();

  async function store(): Promise<void> {
    await inRun(signal, changeAlbumUpload(job.id, { files }));
    albumUploadProgress.setUploadProgress(job.id, countUploadedFiles(files));
  }
  /** They stay in the job until they have been named. */
  async function leaveOut(): Promise<void> {
    if (leftOut.size === 0) return;
    showLeftOut(leftOut);
    files = files.filter((file) => !leftOut.has(file));
    leftOut.clear();
    await store();
  }

  albumUploadProgress.setUploadProgress(job.id, countUploadedFiles(files));
  for (const file of getWaitingFiles(job.files)) {
    try {
      const uploaded = await inRun(signal, uploadAlbumFile(job.id, file, signal));
      files = files.map((each) => (each === file ? uploaded : each));
      // Before, there may have been an outage, so only the last failure of each file still counts.
      for (const failures of uploadFailures.values()) failures.splice(0, failures.length - 1);
      await store();
    } catch (error) {
      signal.throwIfAborted();
      const reason = getErrorMessage(error);
      logFailure("uploadFile", reason, file.id ?? "");
      const remaining = files.filter((each) => !leftOut.has(each));
      if (isGivenUp(file, error, remaining, uploadFailures)) leftOut.set(file, reason);
      else failure = error;
      if (isBusy(error)) break;
    }
    const isFirstTime = files.length === job.files.length;
    if (isFirstTime && Date.now() - begun > PATIENCE_MILLISECONDS) await leaveOut();
  }
  await leaveOut();
  if (failure) throw failure;
  return files;
}

async function addImages(job: AlbumUpload, images: readonly MessageFile[], signal: AbortSignal): Promise<Album> {
  const request = ChatService.addImagesToAlbum({ album_id: job.albumId, images });
  const forget = () => additionsUnderWay.delete(job.id);
  additionsUnderWay.set(job.id, request.then(forget, forget));
  return (await inRun(signal, request)).album;
}

type Addition = [Album, readonly MessageFile[]];

/** Returns nothing when no file is left. */
async function uploadAndAdd(
  job: AlbumUpload,
  signal: AbortSignal,
  uploadFailures: UploadFailures,
): Promise<Addition | undefined> {
  const uploaded = await uploadWaitingFiles(job, signal, uploadFailures);
  if (uploaded.length === 0) return undefined;
  // Albums show the newest picture first. Descending times keep the order in which the user chose the pictures.
  const firstTime = Date.now() + uploaded.length;
  const files = uploaded.map((file, index) => ({ ...file, created_at: new Date(firstTime - index).toISOString() }));
  await inRun(signal, changeAlbumUpload(job.id, { files, isAddRequested: true }));
  return [await addImages(job, files, signal), files];
}

/** The service does not reject duplicates, so the album is fetched to see which pictures an earlier run has added. */
async function addWhatIsMissing(job: AlbumUpload, signal: AbortSignal): Promise<Addition> {
  await inRun(signal, additionsUnderWay.get(job.id) ?? Promise.resolve());
  const fetched = await inRun(signal, ChatService.getImagesFromAlbum({ album_id: job.albumId }));
  const images = fetched.images ?? [];
  const present = new Set(images.map((image) => image.url ?? image.file_data?.url));
  const missing = job.files.filter(({ url }) => !present.has(url));
  if (missing.length > 0) return [await addImages(job, missing, signal), job.files];
  return [{ ...fetched, id: job.albumId, group_id: job.groupId, total_images: images.length }, job.files];
}

/** Returns the album as it was stored before, or the service's when there was none. */
function mergeAlbum(groupId: string, answered: Album): Album {
  const stored = getChatStore().getAlbum(groupId, answered.id);
  const answeredIds = new Set(answered.images?.map(({ id }) => id));
  const earlier = stored?.images?.filter(({ id }) => !answeredIds.has(id)) ?? [];
  getChatStore().createOrUpdateAlbums(groupId, [{ ...answered, images: [...(answered.images ?? []), ...earlier] }]);
  return stored ?? answered;
}

/** Turns the placeholder into the message about the new pictures, in the same write that ends the job. */
async function announce(job: AlbumUpload, album: Album, files: readonly MessageFile[], signal: AbortSignal) {
  const placeholder = await inRun(signal, getMessageById(job.messageId));
  if (!placeholder) return void (await dropUpload(job.id));

  const { creator_id, schedule_at } = placeholder;
  const data = { group_id: job.groupId, ...album, name: album.name ?? job.name, ...summarizeFiles(files) };
  const sendTime = schedule_at && schedule_at.getTime() > Date.now() ? schedule_at : undefined;
  const message = {
    ...MessageModel.generateAlbumMessage(job.groupId, creator_id ?? "", data, sendTime),
    id: job.messageId,
  };
  if (await endAlbumUpload(job.id, message)) await submitMessage(message);
}

/** Returns whether it has failed in a way that may pass by itself. The job is paused then. */
export async function sendUploadAlbums(
  job: AlbumUpload,
  signal: AbortSignal,
  callbacks: SendCallbacks,
  uploadFailures: UploadFailures,
): Promise<boolean> {
  let isChecking = !job.isAddRequested && job.files.length > 0;
  try {
    if (isChecking) {
      const medias = job.files.map(FileDataModel.generateFileDataFromSelectedFile);
      await inRun(signal, ChatService.checkDuplicatePhotos({ album_id: job.albumId, medias }));
      isChecking = false;
    }
    const addition = await (job.isAddRequested ? addWhatIsMissing : uploadAndAdd)(job, signal, uploadFailures);
    if (addition) await announce(job, mergeAlbum(job.groupId, addition[0]), addition[1], signal);
    else await dropUpload(job.id);
  } catch (error) {
    if (signal.aborted) return false;
    logFailure("sendUploadAlbums", error, job.id);
    const code = getErrorCode(error);
    // A retry is useless when the album is gone, and when it has all the pictures already.
    const isFinal = code === ResponseCode.NOT_FOUND || (isChecking && code === ResponseCode.BAD_REQUEST);
    const mayPass = isBusy(error) || isPassingFailure(error);
    if (!mayPass && isRefusal(error)) showErrorToast(getErrorMessage(error));
    const isDropped = isFinal && (await attempt("sendUploadAlbums", () => dropUpload(job.id)));
    if (!isDropped) await pauseUpload(job);
    await attempt("sendUploadAlbums", () => callbacks.onFailure?.(error));
    return mayPass;
  }
  await attempt("sendUploadAlbums", () => callbacks.onSuccess?.());
  return false;
}
