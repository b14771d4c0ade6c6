/** The dialogs for creating, renaming and deleting an album. */
import { groupList } from "@/database/observation/groupList";
import { getGroupHeading } from "@/database/records/groupNames";
import { assertNever } from "@/foundation/assertNever";
import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { type TextKey, translator } from "@/locales/translator";
import { createAlbum, deleteAlbum, downloadAlbum, getChatStore, updateAlbum } from "@/messaging";
import { askForName } from "@/services/input/askForName";
import { AlbumOption, getAlbumActions, openAlbumMenu } from "./albumMenus";

const { t } = translator;

/**
 * A name made only of spaces counts as missing: "  " is trimmed to "", which is falsy, so the
 * problem's text is returned. `undefined` means that the name is acceptable.
 */
const findProblem = (name: string) => (name.trim() ? undefined : t("invalid_create_address_name_required"));

export function askToCreateAlbum(groupId: string, onCreated?: (albumId: string) => void): void {
  // The list may not be loaded or may lack this group. The dialog then still opens, only without a
  // group heading.
  const group = groupList.get()?.find(({ id }) => id === groupId);
  askForName({
    hint: t("hint_chat_option_group_album_named"),
    findProblem,
    place: `new album ${groupId}`,
    isNew: true,
    title: t("title_chat_option_group_album_named"),
    group: group && getGroupHeading(group),
    text: "",
    save: (name, onFailure, attempt) => createAlbum(groupId, name, onFailure, attempt, onCreated),
  });
}

function askToRenameAlbum(groupId: string, albumId: string): void {
  // Read once, when the dialog opens, so the field starts with the stored name. An album that the
  // store does not know gives an empty field.
  const name = getChatStore().getAlbum(groupId, albumId)?.name ?? "";
  askForName({
    hint: t("hint_chat_option_group_album_named"),
    findProblem,
    place: `album ${albumId}`,
    title: t("title_chat_option_group_album_edit_name"),
    group: name,
    text: name,
    save: (entered, onFailure) => updateAlbum(groupId, albumId, entered, onFailure),
  });
}

export const askToDelete = (questionKey: TextKey, onConfirm: () => void): void =>
  askToConfirm({
    message: translator.t(questionKey),
    cancelLabel: "btn_alert_dialog_cancel",
    confirmLabel: "btn_alert_dialog_ok",
    onConfirm,
  });

/**
 * Someone who is not the owner gets a menu with the download alone, so the other two cases are
 * reached only when `isOwner` is true.
 */
export function openMenuOfAlbum(groupId: string, albumId: string, isOwner: boolean, onDeleted?: () => void): void {
  openAlbumMenu(getAlbumActions(isOwner), (option) => {
    switch (option) {
      case AlbumOption.EDIT:
        return askToRenameAlbum(groupId, albumId);
      case AlbumOption.DOWNLOAD:
        return void downloadAlbum(groupId, albumId);
      case AlbumOption.DELETE:
        return askToDelete("title_album_delete_confirm", async () => {
          // `onDeleted` waits for the deletion and is skipped when its result is falsy. The
          // album's modal passes its own closing here, so it stays open in that case.
          if (await deleteAlbum(groupId, albumId)) onDeleted?.();
        });
      default:
        // The cases above cover the whole enum, which narrows `option` to `never`. A new member
        // without a case would lose that narrowing.
        return assertNever(option);
    }
  });
}
