import type { GroupFolder } from "@/database/records/GroupFolder";
import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { copyToClipboard } from "@/kit/feedback/clipboard";
import { translator } from "@/locales/translator";
import { deleteFolder, showAllChats } from "@/messaging";

type FolderEnding = (folderId: string) => Promise<boolean>;

const { t } = translator;

export const copyFolderLink = ({ share_link: link = "" }: GroupFolder): Promise<void> => copyToClipboard(link, link);

/** The list does not stay on a folder that is gone. */
const finish = (end: FolderEnding, folderId: string) => async () => {
  if (await end(folderId)) showAllChats();
};

export function askToDeleteFolder(folderId: string): void {
  askToConfirm({
    title: t("title_chat_delete_channel_confirm"),
    message: t("title_chat_delete_channel_des"),
    cancelLabel: "btn_chat_delete_channel_confirm_cancel",
    confirmLabel: "btn_chat_delete_channel_confirm_ok",
    onConfirm: finish(deleteFolder, folderId),
  });
}

export function askToLeaveFolder(folderId: string, leave: FolderEnding): void {
  askToConfirm({
    title: t("title_chat_leave_folder_confirm"),
    message: t("title_chat_leave_folder_des"),
    cancelLabel: "btn_chat_leave_folder_confirm_cancel",
    confirmLabel: "btn_chat_leave_folder_confirm_ok",
    onConfirm: finish(leave, folderId),
  });
}
