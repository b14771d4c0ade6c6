import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { translator } from "@/locales/translator";
import { deleteFolder } from "@/messaging";

/**
 * The folder's editor and the chat list leave a folder that is gone by themselves. The editor's texts say "folder", those
 * of the chat list "channel".
 */
export function askToDeleteFolder(folderId: string, wording: "folder" | "channel"): void {
  askToConfirm({
    title: translator.t(`title_chat_delete_${wording}_confirm`),
    message: translator.t(`title_chat_delete_${wording}_des`),
    cancelLabel: `btn_chat_delete_${wording}_confirm_cancel`,
    confirmLabel: `btn_chat_delete_${wording}_confirm_ok`,
    onConfirm: () => void deleteFolder(folderId),
  });
}
