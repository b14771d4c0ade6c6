import { showSuccessToast } from "@/kit/feedback/toasts";
import { type TextKey, translator } from "@/locales/translator";
import { getChatStore } from "@/messaging/store/chatStore";
import { fetchFolderList } from "@/messaging/sync/fetchFolderList";
import { fetchGroupList } from "@/messaging/sync/fetchGroupList";
import { ChatService } from "@/services/api/ChatService";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { underOverlay } from "@/services/requests/underOverlay";

async function end(
  tag: string,
  folderId: string,
  send: () => Promise<unknown>,
  notice: TextKey,
  onFailure: (message: string) => void,
): Promise<boolean> {
  const work = async () => {
    await send();
    getChatStore().deleteFolders([folderId]);
    // The folder's chats are deleted with it, which only the group list reports.
    void fetchGroupList();
    showSuccessToast(translator.t(notice));
  };
  const isGone = await underOverlay(tag, work, onFailure);
  // If only the answer was lost, the folder is gone at the service, which would refuse a second try.
  if (!isGone) void fetchFolderList();
  return isGone;
}

export const deleteFolder = (folderId: string): Promise<boolean> =>
  end(
    "deleteFolder",
    folderId,
    () => ChatService.deleteGroupFolder({ group_id: folderId }),
    "msg_delete_group_chat_success",
    alertLostConnection,
  );

/** `assignee` is the account of the member who becomes the new owner when the owner leaves. */
export const leaveGroupFolder = (
  folderId: string,
  assignee?: string,
  onFailure = alertLostConnection,
): Promise<boolean> =>
  end(
    "leaveGroupFolder",
    folderId,
    () => ChatService.leaveGroupFolder({ group_id: folderId, assignee }),
    "msg_leave_folder_success",
    onFailure,
  );
