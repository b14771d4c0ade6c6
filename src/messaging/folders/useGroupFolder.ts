/*
 * Reads a folder from the chat store and optionally refreshes it there. The fetch never returns
 * its answer directly: it writes to the store, whose change redraws the component.
 */
import { useEffect } from "react";
import type { GroupFolder } from "@/database/records/GroupFolder";
import { logFailure } from "@/foundation/logFailure";
import { getChatStore, useChatStore } from "@/messaging/store/chatStore";
import { ChatService } from "@/services/api/ChatService";

/** The stored folder. With `shouldFetch` it is brought up to date whenever the id changes. */
export function useGroupFolder(folderId: string | null | undefined, shouldFetch = false): GroupFolder | undefined {
  useEffect(() => {
    if (!shouldFetch || !folderId) return;
    // An answer that arrives after the id has changed is still stored, but under its own id, so it
    // is not shown for the new one. A failure is only logged, and a stored folder stays visible.
    ChatService.fetchGroupFolderDetail({ group_id: folderId }).then(
      (folder) => getChatStore().createOrUpdateFolders([folder]),
      (error) => logFailure("fetchGroupFolderDetail", error, folderId),
    );
  }, [folderId, shouldFetch]);
  return useChatStore((state) => state.groupFolders.byId[folderId ?? ""]);
}
