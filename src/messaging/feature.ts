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

/**
 * At a start nothing is being sent. A message that did reach the service is replaced by the next fetch of its group.
 */
const failInterruptedMessages = () =>
  attempt("changeMessageStates", () => changeMessageStates(MessageState.STATE_SENDING, MessageState.STATE_FAILED));

let folderFetch: Promise<boolean> | undefined;

/**
 * Called when the main screen opens and when the socket registers, in any order. The second call only retries a
 * failure.
 */
function fetchFoldersOnce(): void {
  folderFetch = folderFetch ? folderFetch.then((isFetched) => isFetched || fetchFolderList()) : fetchFolderList();
}

export const messaging: Feature = {
  socketEvents,

  start() {
    // Writes run in the order of their calls, so the second one also changes the rows of the first.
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
