/** Changes of albums are not pushed, so views fetch when they open. A stale answer does not undo the user's changes. */

import { FILE_SHAPE } from "@/database/records/contentColumn";
import { logFailure } from "@/foundation/logFailure";
import { showErrorToast } from "@/kit/feedback/toasts";
import { isFromUnwrittenChat } from "@/messaging/groups/unwrittenChats";
import { albumAnswers } from "@/messaging/store/albumActions";
import { getChatStore } from "@/messaging/store/chatStore";
import { ChatService } from "@/services/api/ChatService";
import type { AlbumPicture } from "@/services/api/chat/albumOperations";
import { getErrorMessage } from "@/services/http/ApiError";
import { readWithPreview } from "@/services/http/readWithPreview";
import { dropUpload, listJobs } from "./albumJobs";

function showFailure(tag: string, error: unknown): void {
  logFailure(tag, error);
  showErrorToast(getErrorMessage(error));
}

/** Also removes albums that were deleted on another device, together with their upload jobs. */
export async function fetchAlbums(groupId: string): Promise<void> {
  const read = albumAnswers.beginRead();
  const earlierJobs = listJobs().filter((job) => job.groupId === groupId);
  try {
    const { album_list: listed } = await ChatService.getAlbums({ group_id: groupId });
    if (!listed) return;

    const stored = getChatStore().albums.byGroupId[groupId]?.byId ?? {};
    const changed = read.changedSince();
    const albums = [
      ...listed.flatMap((album) => (changed.has(album.id) ? (stored[album.id] ?? []) : album)),
      ...Object.values(stored).filter(({ id }) => changed.has(id)),
    ];
    getChatStore().createOrUpdateAlbums(groupId, albums, true);
    const orphans = earlierJobs.filter(({ albumId }) => !albums.some(({ id }) => id === albumId));
    await Promise.all(orphans.map(({ id }) => dropUpload(id)));
  } catch (error) {
    if (!isFromUnwrittenChat(error, groupId)) showFailure("fetchAlbums", error);
  }
}

/** Gets the first pictures of a large album while the others are still arriving. They are not stored. */
type Preview = (pictures: readonly AlbumPicture[]) => void;

/**
 * Returns all pictures of an album. They are stored only for an album that the service lists for this group: an album
 * message can name the album of another one. Fetches again if the user has changed the album meanwhile.
 */
export async function loadAlbumImages(
  groupId: string,
  albumId: string,
  preview?: Preview,
): Promise<readonly AlbumPicture[]> {
  if (!getChatStore().getAlbum(groupId, albumId)) await fetchAlbums(groupId);
  const read = albumAnswers.beginRead();
  const {
    images: answered,
    name,
    avatar,
  } = await ChatService.getImagesFromAlbum(
    { album_id: albumId },
    preview && { readAnswer: (response) => readWithPreview(response, "images", FILE_SHAPE, preview) },
  );
  if (!read.isLatest(albumId)) {
    return getChatStore().getAlbum(groupId, albumId) ? loadAlbumImages(groupId, albumId) : [];
  }

  const images = answered ?? [];
  if (!getChatStore().getAlbum(groupId, albumId)) return images;
  const album = { id: albumId, group_id: groupId, name, avatar, images, total_images: images.length };
  getChatStore().createOrUpdateAlbums(groupId, [album]);
  return images;
}

/** Returns the message of a failure, or "". `preview` also gets the pictures of an album that is not stored. */
export async function fetchAlbumDetail(groupId: string, albumId: string, preview?: Preview): Promise<string> {
  try {
    const images = await loadAlbumImages(groupId, albumId, preview);
    if (!getChatStore().getAlbum(groupId, albumId)) preview?.(images);
    return "";
  } catch (error) {
    showFailure("fetchAlbumDetail", error);
    return getErrorMessage(error);
  }
}
