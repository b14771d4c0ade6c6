/*
 * Turns a chat message into the opening values of the planner's editor. An action sheet asks for
 * the type first, and the choice opens the editor with the message's prefill.
 */
import type { PlannerPrefill } from "@/chat";
import { groupList } from "@/database/observation/groupList";
import { GroupType } from "@/database/records/GroupType";
import { PlannerEntryType } from "@/database/records/PlannerItem";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { translator } from "@/locales/translator";

/** Creates a planner item from a chat message: lets the user choose its type, and opens the editor. */
export function openAddToPlannerSheet({ groupId, ...prefill }: PlannerPrefill): void {
  const { t } = translator;
  const source = groupList.get()?.find(({ id }) => id === groupId);
  // Set only for memo folders, so that the editor can close when the folder is locked. It stays
  // undefined for other chats and while the list is not loaded.
  const memoFolderId = source?.group_type === GroupType.MYSELF_FOLDER ? source.id : undefined;
  const task = { id: 0, name: t("btn_cagendar_add_task") };
  modalManager.open(ModalName.MY_ACTION_SHEET, {
    title: t("title_app_modal_optional"),
    datas: [task, { id: 1, name: t("btn_cagendar_add_event") }],
    // Compares by identity, so `datas` must hold the very `task` object.
    onPress(entry) {
      const eventType = entry === task ? PlannerEntryType.TASK : PlannerEntryType.EVENT;
      modalManager.open(ModalName.CREATE_CAGENDAR_MODAL, { ...prefill, memoFolderId, eventType });
    },
  });
}
