import { showSuccessToast } from "@/kit/feedback/toasts";
import { type TextKey, translator } from "@/locales/translator";
import { getChatStore } from "@/messaging/store/chatStore";
import { fetchGroupList } from "@/messaging/sync/fetchGroupList";
import { ChatService } from "@/services/api/ChatService";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { underOverlay } from "@/services/requests/underOverlay";

function dropFolder(folderId: string, notice: TextKey): void {
  getChatStore().deleteFolders([folderId]);
  // The folder's chats are deleted with it, which only the group list reports.
  void fetchGroupList();
  showSuccessToast(translator.t(notice));
}

export function deleteFolder(folderId: string): Promise<boolean> {
  const work = async () => {
    await ChatService.deleteGroupFolder({ group_id: folderId });
    dropFolder(folderId, "msg_delete_group_chat_success");
  };
  return underOverlay("deleteFolder", work, alertLostConnection);
}

/** `assignee` is the account of the member who becomes the new owner when the owner leaves. */
export function leaveGroupFolder(
  folderId: string,
  assignee?: string,
  onFailure = alertLostConnection,
): Promise<boolean> {
  const work = async () => {
    await ChatService.leaveGroupFolder({ group_id: folderId, assignee });
    dropFolder(folderId, "msg_leave_folder_success");
  };
  return underOverlay("leaveGroupFolder", work, onFailure);
}
