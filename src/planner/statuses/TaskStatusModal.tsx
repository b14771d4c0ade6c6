/*
 * Lets the user pick one status for a to-do and hands the pick to `onPress` only when the bottom
 * button is pressed. A new colour takes another path: it is saved at once through
 * `updateEventStatus`, whether or not the pick is applied later. While that call runs,
 * `useRecoloring` lays the colour over the list, so the rows and the status handed over both carry
 * it.
 */
import { useState } from "react";
import type { PlannerItem, TaskStatus } from "@/database/records/PlannerItem";
import { isMyUid } from "@/foundation/storage/session";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { HeaderWithAction } from "@/kit/headers/HeaderWithAction";
import { PencilIcon } from "@/kit/icons/PencilIcon";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { PlainScrollView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { useTranslator } from "@/locales/translator";
import { openStatusListEditor, updateEventStatus } from "./statusOperations";
import { sortStatuses } from "./statusRules";
import { StatusColumnTitles, TaskStatusRow } from "./TaskStatusRow";
import { useEventStatusList } from "./useEventStatusList";

interface StatusQuestion extends Pick<PlannerItem, "statuses" | "status" | "creator"> {
  /** The handler has to close the modal. */
  onPress(chosen: Partial<TaskStatus>): void;
}

/**
 * Merges this modal's parameters into the shared interface, so that its name and its properties
 * are typed together.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.TASK_STATUS_MODAL]: StatusQuestion;
  }
}

const close = () => modalManager.close(ModalName.TASK_STATUS_MODAL);

/** A new colour shows at once, and goes back if it could not be saved. */
function useRecoloring(statuses: readonly TaskStatus[]) {
  // Maps the id of a status to the colour that is still being saved. Each change builds a new Map,
  // because React skips the redraw if it gets the same object again.
  const [unsaved, setUnsaved] = useState<ReadonlyMap<string, string>>(new Map());
  const recolored = statuses.map((status) => ({ ...status, color: unsaved.get(status.id) ?? status.color }));

  // The entry has to go after a success as well as after a failure, so the result is not looked
  // at. If red and then blue are chosen quickly, the end of the red save finds blue in the map and
  // leaves it; the end of the blue save removes it.
  async function recolor(status: TaskStatus, color: string): Promise<void> {
    setUnsaved((former) => new Map(former).set(status.id, color));
    await updateEventStatus({ ...status, color });
    // Meanwhile, the user may have chosen another one.
    setUnsaved((former) => new Map([...former].filter(([id, latest]) => id !== status.id || latest !== color)));
  }
  return { recolored, recolor };
}

/** Lets the user choose a to-do's status. For somebody else's to-do, the columns come from the item. */
export function TaskStatusModal({ statuses, status, creator, onPress }: StatusQuestion) {
  const { t } = useTranslator();
  const walk = useArrowKeys({ items: '[role="radio"]' });
  // Governs the fetch, the source of the list, the button to the editor and the palette alike.
  const isMine = isMyUid(creator.id);
  const { eventStatusList } = useEventStatusList(statuses, creator.id ?? "", isMine);
  // The hook above reads the user's own store in either case, so its result must not be used for
  // somebody else's to-do. That list is sorted here instead.
  const { recolored: offered, recolor } = useRecoloring(isMine ? eventStatusList : sortStatuses(statuses));
  // Holds the id rather than the status, so that applying takes the row as it is by then, with its
  // latest name and colour.
  const [chosenId, setChosenId] = useState(status.id);
  // One id for the whole list, so opening a palette closes that of another row.
  const [paletteId, setPaletteId] = useState<string>();

  return (
    <MyModalFrame onClose={close} style={{ width: 480 }}>
      <HeaderWithAction
        title={t("title_create_task_modal_status_option")}
        icon={<PencilIcon size={20} />}
        label={t("title_cagendar_setting_task_status_edit")}
        onPress={isMine ? () => openStatusListEditor(statuses) : undefined}
        onClose={close}
      />
      <StatusColumnTitles
        titles={[
          t("title_cagendar_status_modal"),
          t("title_create_task_status_sort"),
          t("title_create_task_modal_status_color"),
        ]}
      />
      <PlainScrollView role="radiogroup" aria-label={t("title_cagendar_status_modal")} onKeyDown={walk}>
        {offered.map((item) => (
          <TaskStatusRow
            key={item.id}
            item={item}
            isChecked={item.id === chosenId}
            onSelectStatus={({ id }) => setChosenId(id)}
            isShowColorPicker={item.id === paletteId}
            onSelectColorStatus={isMine ? ({ id }) => setPaletteId(id) : undefined}
            handleChangeColor={(color) => void recolor(item, color)}
          />
        ))}
      </PlainScrollView>
      <MyBottomBarButton
        title={t("btn_app_apply")}
        // The chosen status may have been deleted in the editor meanwhile.
        onPress={() => onPress(offered.find(({ id }) => id === chosenId) ?? status)}
      />
    </MyModalFrame>
  );
}
