/*
 * Handles the actions on a chat folder: copying its link, and deleting or leaving it after a
 * confirmation. Both confirmations share finish, which runs the given ending and moves the list to
 * all chats if it succeeded.
 */
import type { GroupFolder } from "@/database/records/GroupFolder";
import { format } from "@/foundation/format";
import { AlertButtonStyle } from "@/kit/dialogs/AlertButtonStyle";
import { showAlert } from "@/kit/dialogs/showAlert";
import { showErrorToast, showSuccessToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { deleteFolder } from "@/messaging";
import { showAllChats } from "./showFolder";

/**
 * Resolves to whether the folder is really gone. With false, the list stays where it is.
 */
type FolderEnding = (folderId: string) => Promise<boolean>;

const { t } = translator;

export async function copyFolderLink({ share_link: link = "" }: GroupFolder): Promise<void> {
  try {
    await navigator.clipboard.writeText(link);
    showSuccessToast(t("msg_app_copy_to_clipboard"));
  } catch {
    // The browser can refuse access to the clipboard. The link is put into the message, so it is
    // still within the user's reach.
    showErrorToast(format(t("error_app_copy_to_clipboard"), link));
  }
}

/** The list does not stay on a folder that is gone. */
const finish = (end: FolderEnding, folderId: string) => async () => {
  if (await end(folderId)) showAllChats();
};

export function askToDeleteFolder(folderId: string): void {
  showAlert({
    title: t("title_chat_delete_channel_confirm"),
    message: t("title_chat_delete_channel_des"),
    buttons: [
      { text: t("btn_chat_delete_channel_confirm_cancel"), style: AlertButtonStyle.CANCEL },
      { text: t("btn_chat_delete_channel_confirm_ok"), onPress: finish(deleteFolder, folderId) },
    ],
  });
}

/**
 * The caller supplies the way of leaving, while deletion is fixed to deleteFolder. Nothing is
 * called before the second button is pressed.
 */
export function askToLeaveFolder(folderId: string, leave: FolderEnding): void {
  showAlert({
    title: t("title_chat_leave_folder_confirm"),
    message: t("title_chat_leave_folder_des"),
    buttons: [
      { text: t("btn_chat_leave_folder_confirm_cancel"), style: AlertButtonStyle.CANCEL },
      { text: t("btn_chat_leave_folder_confirm_ok"), onPress: finish(leave, folderId) },
    ],
  });
}
