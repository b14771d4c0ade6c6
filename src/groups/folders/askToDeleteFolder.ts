import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { translator } from "@/locales/translator";
import { deleteFolder, showAllChats } from "@/messaging";

/** The editor's texts say "folder", those of the chat list "channel". */
export function askToDeleteFolder(folderId: string, wording: "folder" | "channel"): void {
  askToConfirm({
    title: translator.t(`title_chat_delete_${wording}_confirm`),
    message: translator.t(`title_chat_delete_${wording}_des`),
    cancelLabel: `btn_chat_delete_${wording}_confirm_cancel`,
    confirmLabel: `btn_chat_delete_${wording}_confirm_ok`,
    async onConfirm() {
      if (!(await deleteFolder(folderId))) return;
      modalManager.close(ModalName.CREATE_CHANNEL_MODAL);
      showAllChats();
    },
  });
}
