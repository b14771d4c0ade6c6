import { type PlannerItem, TaskStatusType } from "@/database/records/PlannerItem";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { changeEventStatus, reopenTaskEventStatus } from "@/planner/sync/itemOperations";
import { loadPlannerEventDetail } from "@/planner/sync/loadPlannerEventDetail";

/** Handles a press on a to-do's status: reopens a finished to-do, and lets the user choose a status for any other. */
export function askForStatus({ id, status, statuses, creator }: PlannerItem): void {
  if (status.type === TaskStatusType.DONE) {
    // Fetched also after a refusal, because the card may be outdated.
    void reopenTaskEventStatus(id).then(() => loadPlannerEventDetail(id));
    return;
  }
  modalManager.open(ModalName.TASK_STATUS_MODAL, {
    statuses,
    status,
    creator,
    onPress(chosen) {
      modalManager.close(ModalName.TASK_STATUS_MODAL);
      if (chosen.id && chosen.id !== status.id) void changeEventStatus(id, chosen.id);
    },
  });
}

/** Handles a press on the check box of a D-day. */
export function toggleDone({ id, status, statuses }: PlannerItem): void {
  const wanted = status.type === TaskStatusType.DONE ? TaskStatusType.READY : TaskStatusType.DONE;
  const next = statuses.find(({ type }) => type === wanted);
  if (next) void changeEventStatus(id, next.id);
}
