/** The dialogs for creating, renaming and deleting an album. */
import { assertNever } from "@/foundation/assertNever";
import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { type TextKey, translator } from "@/locales/translator";
import { createAlbum, deleteAlbum, downloadAlbum, getChatStore, updateAlbum } from "@/messaging";
import { askForName } from "@/services/input/askForName";
import { AlbumOption, getAlbumActions, openAlbumMenu } from "./albumMenus";

const { t } = translator;

const findProblem = (name: string) => (name.trim() ? undefined : t("invalid_create_address_name_required"));

export const askToCreateAlbum = (groupId: string, onCreated?: (albumId: string) => void): void =>
  askForName({
    hint: t("hint_chat_option_group_album_named"),
    findProblem,
    place: `new album ${groupId}`,
    isNew: true,
    title: t("title_chat_option_group_album_named"),
    text: "",
    save: (name, onFailure, attempt) => createAlbum(groupId, name, onFailure, attempt, onCreated),
  });

const askToRenameAlbum = (groupId: string, albumId: string): void =>
  askForName({
    hint: t("hint_chat_option_group_album_named"),
    findProblem,
    place: `album ${albumId}`,
    title: t("title_chat_option_group_album_edit_name"),
    text: getChatStore().getAlbum(groupId, albumId)?.name ?? "",
    save: (name, onFailure) => updateAlbum(groupId, albumId, name, onFailure),
  });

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
        return askToRenameAlbum(groupId, albumId);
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
