/*
 * Removes one picture from an album, first on the service and then in the chat store.
 */
import { getChatStore } from "@/messaging/store/chatStore";
import { ChatService } from "@/services/api/ChatService";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { underOverlay } from "@/services/requests/underOverlay";

export const deleteAlbumImage = (groupId: string, albumId: string, imageId: string): Promise<boolean> =>
  underOverlay(
    "deleteAlbumImage",
    async () => {
      await ChatService.deleteImagesInAlbum({ image_ids: [imageId], album_id: albumId });
      // Reached only after the service has answered, so a failed request leaves the picture in the
      // store.
      getChatStore().deleteImagesInAlbum(groupId, albumId, [imageId]);
    },
    alertLostConnection,
  );
