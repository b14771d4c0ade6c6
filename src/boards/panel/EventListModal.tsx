/*
 * Puts the board screen into a modal frame, with one `close` for both the frame and the screen
 * inside it.
 */
import { useState } from "react";
import { GROUP_LIST, selectFocusedGroupId } from "@/foundation/state/desktopSlice";
import { useAppSelector } from "@/foundation/state/storeHooks";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { useTranslator } from "@/locales/translator";
import { EventListScreen } from "./EventListScreen";

const close = () => modalManager.close(ModalName.EVENT_LIST_MODAL);

/** Shows the board of the group that had the focus when the modal was opened. */
export function EventListModal() {
  const { t } = useTranslator();
  // `useState` keeps the value of the first render, so the board stays the same when the focus
  // moves to another group while the modal is open.
  const [groupId] = useState(useAppSelector(selectFocusedGroupId));
  return (
    <MyModalFrame label={t("label_group_board")} style={{ height: 500 }} onClose={close}>
      <EventListScreen groupId={groupId === GROUP_LIST ? "" : groupId} onClose={close} />
    </MyModalFrame>
  );
}
