/*
 * Loads the chat folders into the chat store, from the service when there is a token and from the
 * built-in defaults otherwise.
 */
import { attempt } from "@/foundation/attempt";
import { getLastFolderId, setLastFolderId } from "@/foundation/storage/display";
import { hasToken } from "@/foundation/storage/session";
import { DEFAULT_FOLDERS, getDefaultChannelTab } from "@/messaging/folders/defaultFolders";
import { getChatStore } from "@/messaging/store/chatStore";
import { ChatService } from "@/services/api/ChatService";

export const fetchFolderList = (): Promise<boolean> =>
  attempt("fetchFolderList", async () => {
    const { groups: folders = [] } = hasToken() ? await ChatService.fetchGroupFolders() : DEFAULT_FOLDERS;
    // If the remembered folder is not among them, the default tab replaces it before the new
    // folders are stored.
    if (!folders.some((folder) => folder.id === getLastFolderId())) setLastFolderId(getDefaultChannelTab());
    getChatStore().createOrUpdateFolders(folders, true);
  });
