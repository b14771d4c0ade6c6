/** Actions of the editor and the detail modal, besides saving. */
import type { PlannerItem } from "@/database/records/PlannerItem";
import { appStore } from "@/foundation/state/appStore";
import { CagendarOptionType, setCagendarOption } from "@/foundation/state/desktopSlice";
import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { translator } from "@/locales/translator";
import { deleteEventTask } from "@/planner/sync/itemOperations";

export const showDayInPane = (): void =>
  void appStore.dispatch(setCagendarOption({ cagendarType: CagendarOptionType.DEFAULT }));

/** `leave` is called after the confirmation, without waiting for the service. */
export function confirmDeletion(item: PlannerItem, leave: () => void): void {
  askToConfirm({
    message: translator.t("msg_cagendar_event_task_detail_delete"),
    cancelLabel: "btn_cagendar_event_task_detail_delete_cancel",
    confirmLabel: "btn_cagendar_event_task_detail_delete_confirm",
    onConfirm() {
      void deleteEventTask(item);
      leave();
    },
  });
}
