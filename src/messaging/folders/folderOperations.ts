import { showSuccessToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { getChatStore } from "@/messaging/store/chatStore";
import { ChatService } from "@/services/api/ChatService";
import { underOverlay } from "@/services/requests/underOverlay";

export const deleteFolder = (folderId: string): Promise<boolean> =>
  underOverlay("deleteFolder", async () => {
    await ChatService.deleteGroupFolder({ group_id: folderId });
    getChatStore().deleteFolders([folderId]);
    showSuccessToast(translator.t("msg_delete_group_chat_success"));
  });

/** `assignee` is the member who takes over from an owner. */
export const leaveGroupFolder = (folderId: string, assignee?: string): Promise<boolean> =>
  underOverlay("leaveGroupFolder", async () => {
    await ChatService.leaveGroupFolder({ group_id: folderId, assignee });
    getChatStore().deleteFolders([folderId]);
    showSuccessToast(translator.t("msg_leave_folder_success"));
  });
