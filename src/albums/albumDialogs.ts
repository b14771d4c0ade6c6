/** The dialogs for creating, renaming and deleting an album. */
import { assertNever } from "@/foundation/assertNever";
import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { type TextKey, translator } from "@/locales/translator";
import { createAlbum, deleteAlbum, downloadAlbum, getChatStore, updateAlbum } from "@/messaging";
import { AlbumOption, getAlbumActions, openAlbumMenu } from "./albumMenus";

type SaveName = (name: string, onFailure: (message: string) => void) => unknown;

/** After a failure, the dialog opens again with the typed name and the message. */
function askForName(titleKey: TextKey, text: string, save: SaveName, errorMessage?: string): void {
  modalManager.open(ModalName.MY_INPUT_MODAL, {
    title: translator.t(titleKey),
    hint: translator.t("hint_chat_option_group_album_named"),
    text,
    errorMessage,
    onConfirm(name) {
      // The message is empty if a sign-out has interrupted the request.
      const askAgain = (message: string) => message && askForName(titleKey, name, save, message);
      if (name.trim()) save(name, askAgain);
      else askAgain(translator.t("invalid_create_address_name_required"));
    },
  });
}

export function askToCreateAlbum(groupId: string, onCreated?: (albumId: string) => void): void {
  const attempt = {};
  askForName("title_chat_option_group_album_named", "", (name, onFailure) =>
    createAlbum(groupId, name, onFailure, attempt, onCreated),
  );
}

export const askToDelete = (questionKey: TextKey, onConfirm: () => void): void =>
  askToConfirm({
    message: translator.t(questionKey),
    cancelLabel: "btn_alert_dialog_cancel",
    confirmLabel: "btn_alert_dialog_ok",
    onConfirm,
  });

export function openMenuOfAlbum(groupId: string, albumId: string, isOwner: boolean, onDeleted?: () => void): void {
  openAlbumMenu(getAlbumActions(isOwner), (option) => {
    switch (option) {
      case AlbumOption.EDIT:
        return askForName(
          "title_chat_option_group_album_edit_name",
          getChatStore().getAlbum(groupId, albumId)?.name ?? "",
          (name, onFailure) => updateAlbum(groupId, albumId, name, onFailure),
        );
      case AlbumOption.DOWNLOAD:
        return void downloadAlbum(groupId, albumId);
      case AlbumOption.DELETE:
        return askToDelete("title_album_delete_confirm", async () => {
          if (await deleteAlbum(groupId, albumId)) onDeleted?.();
        });
      default:
        return assertNever(option);
    }
  });
}
