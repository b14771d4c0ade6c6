import { MessageState } from "@/database/records/MessageState";
import { changeMessageStates } from "@/database/repositories/messageChanges";
import { attempt } from "@/foundation/attempt";
import type { Feature } from "@/services/Feature";
import { forgetUploads, resumeStoredUploads, showStoredUploads } from "./albums/storedUploads";
import { socketEvents } from "./incoming/chatEvents";
import { storeKeptMessages } from "./sending/storeEntered";
import { getChatStore } from "./store/chatStore";
import { catchUp, forgetFetches } from "./sync/catchUp";
import { fetchFolderList } from "./sync/fetchFolderList";

/** Those of them that did reach the service are replaced by the next fetch of their group. */
const failInterruptedMessages = () =>
  attempt("changeMessageStates", () => changeMessageStates(MessageState.STATE_SENDING, MessageState.STATE_FAILED));

let folderFetch: Promise<boolean> | undefined;

/** The main screen opens and the socket registers in either order. The later one fetches only if the first failed. */
function fetchFoldersOnce(): void {
  folderFetch = folderFetch ? folderFetch.then((isFetched) => isFetched || fetchFolderList()) : fetchFolderList();
}

export const messaging: Feature = {
  socketEvents,

  start() {
    // Writes run as they were begun, so the second finds the rows of the first.
    void storeKeptMessages();
    void failInterruptedMessages();
    void showStoredUploads();
    fetchFoldersOnce();
  },

  afterRegister({ isFirst }) {
    if (isFirst) void resumeStoredUploads();
    else {
      forgetFetches();
      folderFetch = undefined;
    }
    fetchFoldersOnce();
    return catchUp();
  },

  clear() {
    forgetFetches();
    folderFetch = undefined;
    forgetUploads();
    getChatStore().reset();
  },
};
