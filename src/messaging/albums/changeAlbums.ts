/** What the user does to an album. Each covers the window, shows its failure, and returns whether it went through. */
import { isMyUid } from "@/foundation/storage/session";
import { showErrorToast, showSuccessToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { saveFiles } from "@/media";
import { getChatStore } from "@/messaging/store/chatStore";
import { ChatService } from "@/services/api/ChatService";
import type { Album } from "@/services/api/chat/albumOperations";
import type { OfGroup } from "@/services/api/chat/chatClient";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { type Attempt, type Creation, createOnce, isSameText } from "@/services/requests/createOnce";
import { type FailureListener, hasGoneOn } from "@/services/requests/FailureListener";
import { underOverlay } from "@/services/requests/underOverlay";
import { dropUploadsOf } from "./albumJobs";
import { loadAlbumImages } from "./fetchAlbums";

/**
 * Tells createOnce how to send the request and how to recognize its album among those of the
 * group, so that trying again need not make a second one.
 */
const albumCreation: Creation<OfGroup & { name: string }, Album> = {
  send: async (request) => (await ChatService.createAlbum(request)).album,
  knownIds: ({ group_id }) => getChatStore().albums.byGroupId[group_id]?.allIds ?? [],
  look: async ({ group_id }) => (await ChatService.getAlbums({ group_id })).album_list ?? [],
  // The name alone is not enough, since another member may have an album of the same name.
  isFrom: (album, { name }) => isSameText(album.name, name) && isMyUid(album.owner),
};

export const createAlbum = (
  groupId: string,
  name: string,
  onFailure: FailureListener,
  attempt: Attempt,
  onCreated?: (albumId: string) => void,
): Promise<boolean> =>
  underOverlay(
    "createAlbum",
    async () => {
      // The attempt belongs to the caller, who has to pass the same object again when the user
      // retries.
      const album = await createOnce(attempt, { group_id: groupId, name }, albumCreation);
      getChatStore().createOrUpdateAlbums(groupId, [album]);
      // Runs after the store has the album, so the callback can look it up. It is skipped when the
      // caller has gone on, but the success toast still appears.
      if (!hasGoneOn(onFailure)) onCreated?.(album.id);
      showSuccessToast(translator.t("msg_create_album_success"));
    },
    onFailure,
  );

export const updateAlbum = (
  groupId: string,
  albumId: string,
  name: string,
  onFailure: FailureListener,
): Promise<boolean> =>
  underOverlay(
    "updateAlbum",
    async () => {
      // Stores the album as the service returns it, not the name as it was typed.
      const { album } = await ChatService.updateAlbum({ album_id: albumId, name });
      getChatStore().createOrUpdateAlbums(groupId, [album]);
    },
    onFailure,
  );

export const deleteAlbum = (groupId: string, albumId: string): Promise<boolean> =>
  underOverlay(
    "deleteAlbum",
    async () => {
      // The service comes first: if it fails, the album and its jobs stay as they were. Dropping
      // the jobs then aborts their runs and deletes their placeholder messages.
      await ChatService.deleteAlbum({ album_id: albumId });
      getChatStore().deleteAlbum(groupId, albumId);
      await dropUploadsOf(groupId, albumId);
    },
    alertLostConnection,
  );

export const deleteAlbumImage = (groupId: string, albumId: string, imageId: string): Promise<boolean> =>
  underOverlay(
    "deleteAlbumImage",
    async () => {
      // The picture leaves the store only after the service has deleted it, so a failure leaves it
      // visible.
      await ChatService.deleteImagesInAlbum({ image_ids: [imageId], album_id: albumId });
      getChatStore().deleteImagesInAlbum(groupId, albumId, [imageId]);
    },
    alertLostConnection,
  );

/** Fetches the pictures first, because the saved store only has an album's first one. */
export const downloadAlbum = (groupId: string, albumId: string): Promise<boolean> =>
  underOverlay(
    "downloadAlbum",
    async () => {
      const images = await loadAlbumImages(groupId, albumId);
      // An album without pictures is reported by a toast and not thrown, so it does not count as a
      // failed request.
      if (images.length > 0) saveFiles(images);
      else showErrorToast(translator.t("error_album_download_request"));
    },
    alertLostConnection,
  );
