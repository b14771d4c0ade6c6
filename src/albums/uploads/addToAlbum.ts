import type { MessageFile } from "@/database/records/MessageContent";
import { showErrorToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { keepMedia } from "@/media";
import { generateAlbumUpload, getChatStore, submitUploadAlbums } from "@/messaging";

/** Starts an upload job for the pictures and videos among the files. Returns its id, or nothing if there are none. */
export async function addToAlbum(
  groupId: string,
  albumId: string,
  files: readonly MessageFile[],
): Promise<string | undefined> {
  const media = keepMedia(files);
  if (media.length === 0) return undefined;
  const job = generateAlbumUpload(groupId, albumId, getChatStore().getAlbum(groupId, albumId)?.name ?? "", media);
  if (await submitUploadAlbums(job)) return job.id;
  showErrorToast(translator.t("error_album_upload_not_stored"));
  return undefined;
}
