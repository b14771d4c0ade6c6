import type { AlbumUpload } from "@/database/records/AlbumUpload";
import type { MessageFile } from "@/database/records/MessageContent";
import { MessageState } from "@/database/records/MessageState";
import { generateUuid } from "@/foundation/generateUuid";

/** Accepts picked files, which the job releases later, and files that the service already has. */
export const generateAlbumUpload = (
  groupId: string,
  albumId: string,
  name: string,
  files: readonly MessageFile[],
): AlbumUpload => ({
  id: generateUuid(),
  groupId,
  albumId,
  name,
  files,
  state: MessageState.STATE_SENDING,
  created_at: new Date(),
  messageId: "",
  isAddRequested: false,
});

export const getWaitingFiles = (files: readonly MessageFile[] = []): MessageFile[] => files.filter(({ url }) => !url);

export const countUploadedFiles = (files: readonly MessageFile[]): number =>
  files.length - getWaitingFiles(files).length;

export const isUploading = (job: AlbumUpload): boolean => job.state === MessageState.STATE_SENDING;

/** What a message shows of the files that were added to an album. */
export const summarizeFiles = (files: readonly MessageFile[]) => ({
  avatar: files[0]?.url,
  images: files.slice(0, 1),
  total_images: files.length,
});
