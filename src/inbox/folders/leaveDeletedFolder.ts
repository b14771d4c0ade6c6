import { ChannelId } from "@/database/records/ChannelId";
import { appStore } from "@/foundation/state/appStore";
import { selectFolderId, setFolderId } from "@/foundation/state/desktopSlice";
import { useChatStore } from "@/messaging";

/**
 * Somebody else, or another device, can delete the folder that the chat list shows. The list would stay empty, as if all
 * chats were gone.
 */
export const leaveDeletedFolder = (): (() => void) =>
  useChatStore.subscribe(({ groupFolders: present }, { groupFolders: former }) => {
    const folderId = selectFolderId(appStore.getState());
    const isDeleted = folderId in former.byId && !(folderId in present.byId);
    if (isDeleted) appStore.dispatch(setFolderId(ChannelId.CHANNEL_DEFAULT));
  });
