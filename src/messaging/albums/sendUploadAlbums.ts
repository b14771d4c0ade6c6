/**
 * One run of an album upload job. A pause, a later run and the end of the job all abort the run's signal, which is
 * checked after every wait: an aborted run writes nothing more.
 */
import { keptFiles } from "@/database/keptFiles";
import type { AlbumUpload } from "@/database/records/AlbumUpload";
import { MessageModel } from "@/database/records/Message";
import type { MessageFile } from "@/database/records/MessageContent";
import { changeAlbumUpload, endAlbumUpload } from "@/database/repositories/albumUploads";
import { getMessageById } from "@/database/repositories/messageQueries";
import { attempt } from "@/foundation/attempt";
import { UploadSource } from "@/foundation/constants/UploadSource";
import { logFailure } from "@/foundation/logFailure";
import { showErrorToast } from "@/kit/feedback/toasts";
import { createPickedFile, FileDataModel, getFileContent, releasePickedFiles, uploadMediaList } from "@/media";
import type { SendCallbacks } from "@/messaging/sending/sendMessage";
import { submitMessage } from "@/messaging/sending/submitMessage";
import { getChatStore } from "@/messaging/store/chatStore";
import { ChatService } from "@/services/api/ChatService";
import type { Album } from "@/services/api/chat/albumOperations";
import { getErrorCode, getErrorMessage } from "@/services/http/ApiError";
import { ResponseCode } from "@/services/http/ResponseCode";
import { countUploadedFiles, summarizeFiles } from "./AlbumUpload";
import { dropUpload, pauseUpload } from "./albumJobs";
import { albumUploadProgress } from "./albumUploadProgress";

/** By job id: requests that add pictures. They cannot be aborted, so they may outlive their run. */
const additionsUnderWay = new Map<string, Promise<unknown>>();

async function inRun<Result>(signal: AbortSignal, work: Promise<Result>): Promise<Result> {
  const result = await work;
  signal.throwIfAborted();
  return result;
}

/** After a restart, the content comes from the stored copy. Returns nothing when the upload failed. */
async function uploadFile(file: MessageFile, signal: AbortSignal): Promise<MessageFile | undefined> {
  const kept = getFileContent(file) ? undefined : await keptFiles.get(file.id ?? "").catch(() => undefined);
  const restored = kept ? [createPickedFile(new File([kept], file.name ?? "", { type: kept.type }))] : [];
  const { files } = await uploadMediaList([restored[0] ?? file], UploadSource.CHAT, signal);
  releasePickedFiles(restored);
  return files[0];
}

/** Uploads the files one after the other. After a failure, the rest is still tried. Each success is stored at once. */
async function uploadWaitingFiles(job: AlbumUpload, signal: AbortSignal): Promise<readonly MessageFile[]> {
  let { files } = job;
  albumUploadProgress.setUploadProgress(job.id, countUploadedFiles(files));
  for (const file of job.files) {
    const uploaded = !file.url && (await inRun(signal, uploadFile(file, signal)));
    if (!uploaded) continue;
    files = files.map((each) => (each === file ? uploaded : each));
    await inRun(signal, changeAlbumUpload(job.id, { files }));
    albumUploadProgress.setUploadProgress(job.id, countUploadedFiles(files));
  }
  if (countUploadedFiles(files) < files.length) throw new Error("Some files did not go up");
  return files;
}

async function addImages(job: AlbumUpload, images: readonly MessageFile[], signal: AbortSignal): Promise<Album> {
  const request = ChatService.addImagesToAlbum({ album_id: job.albumId, images });
  const forget = () => additionsUnderWay.delete(job.id);
  additionsUnderWay.set(job.id, request.then(forget, forget));
  return (await inRun(signal, request)).album;
}

async function uploadAndAdd(job: AlbumUpload, signal: AbortSignal): Promise<[Album, readonly MessageFile[]]> {
  const uploaded = await uploadWaitingFiles(job, signal);
  // Albums show the newest picture first. Descending times keep the order in which the user chose the pictures.
  const firstTime = Date.now() + uploaded.length;
  const files = uploaded.map((file, index) => ({ ...file, created_at: new Date(firstTime - index).toISOString() }));
  await inRun(signal, changeAlbumUpload(job.id, { files, isAddRequested: true }));
  return [await addImages(job, files, signal), files];
}

/** The service does not reject duplicates, so the album is fetched to see which pictures an earlier run has added. */
async function addWhatIsMissing(job: AlbumUpload, signal: AbortSignal): Promise<[Album, readonly MessageFile[]]> {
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

export async function sendUploadAlbums(job: AlbumUpload, signal: AbortSignal, callbacks: SendCallbacks): Promise<void> {
  // The refusal after which a retry is useless: at first the one for duplicates, later the one for a deleted album.
  let finalCode = ResponseCode.BAD_REQUEST;
  try {
    if (job.files.length === 0) await dropUpload(job.id);
    else {
      if (!job.isAddRequested) {
        const medias = job.files.map(FileDataModel.generateFileDataFromSelectedFile);
        await inRun(signal, ChatService.checkDuplicatePhotos({ album_id: job.albumId, medias }));
      }
      finalCode = ResponseCode.NOT_FOUND;
      const [answered, files] = await (job.isAddRequested ? addWhatIsMissing : uploadAndAdd)(job, signal);
      await announce(job, mergeAlbum(job.groupId, answered), files, signal);
    }
  } catch (error) {
    if (signal.aborted) return;
    logFailure("sendUploadAlbums", error, job.id);
    const isFinal = getErrorCode(error) === finalCode;
    if (isFinal) showErrorToast(getErrorMessage(error));
    const isDropped = isFinal && (await attempt("sendUploadAlbums", () => dropUpload(job.id)));
    if (!isDropped) await pauseUpload(job);
    await attempt("sendUploadAlbums", () => callbacks.onFailure?.(error));
    return;
  }
  await attempt("sendUploadAlbums", () => callbacks.onSuccess?.());
}
