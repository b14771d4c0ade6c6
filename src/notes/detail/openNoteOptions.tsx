/*
 * Opens an action sheet for a note and runs the chosen entry. Each option carries its own action,
 * and the sheet's entries find it again through their position in the list. Deletion is offered
 * only for the user's own notes; it asks first, then removes the message, and reports back only
 * when that has succeeded.
 */
import { openAddToPlannerSheet } from "@/chat";
import { isMyMessage } from "@/database/records/isMyMessage";
import type { Message } from "@/database/records/Message";
import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { CalendarIcon } from "@/kit/icons/CalendarIcon";
import { ShareIcon } from "@/kit/icons/ShareIcon";
import { TrashIcon } from "@/kit/icons/TrashIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { lightTheme } from "@/kit/theme/themes";
import { translator } from "@/locales/translator";
import { removeMessage } from "@/messaging";

/**
 * Hooks work only while a component renders, so the texts come from the shared translator.
 */
const { t } = translator;

function askToDelete({ group_id, message_id }: Message, onDeleted: () => void): void {
  askToConfirm({
    title: t("title_chat_delete_memo_message_confirm"),
    message: t("title_chat_delete_memo_message_confirm_desc"),
    cancelLabel: "btn_chat_leave_folder_confirm_cancel",
    confirmLabel: "btn_message_delete",
    async onConfirm() {
      // The removal may take a while, so onDeleted can run when another note is shown. The caller
      // has to check that.
      if (await removeMessage(group_id ?? "", message_id)) onDeleted();
    },
  });
}

export function openNoteOptions(note: Message, onDeleted: () => void): void {
  const { message: content, title, files } = note.content;
  const forEverybody = [
    {
      name: t("title_message_action_planner"),
      icon: <CalendarIcon />,
      run: () => openAddToPlannerSheet({ groupId: note.group_id, content, title, files }),
    },
    { name: t("title_message_action_share"), icon: <ShareIcon />, run: showFeatureDevelopingAlert },
  ];
  // The theme's hook cannot be used here either, so the colour comes from a fixed theme.
  const color = lightTheme.color.accents.primary;
  const deletion = {
    name: t("title_message_action_delete"),
    icon: <TrashIcon color={color} />,
    nameStyle: { color },
    run: () => askToDelete(note, onDeleted),
  };
  // Deletion goes last, as entry 2, so entries 0 and 1 are the same for everybody.
  const options = isMyMessage(note) ? [...forEverybody, deletion] : forEverybody;
  modalManager.open(ModalName.MY_ACTION_SHEET, {
    title: t("title_app_modal_optional"),
    datas: options.map((option, id) => ({ ...option, id })),
    // The id is the position given above. A call without an entry does nothing.
    onPress: (entry) => entry && options[entry.id]?.run(),
  });
}
