import { type PlannerItem, TaskStatusType } from "@/database/records/PlannerItem";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { changeEventStatus, reopenTaskEventStatus } from "@/planner/sync/itemOperations";
import { loadPlannerEventDetail } from "@/planner/sync/loadPlannerEventDetail";

/** A press on the status of a to-do's card: a finished one is reopened, for any other the user picks the next. */
export function askForStatus({ id, status, statuses, creator }: PlannerItem): void {
  if (status.type === TaskStatusType.DONE) {
    // Also after a refusal, which may mean that the card is out of date.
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

/** The tick box of a D-day. */
export function toggleDone({ id, status, statuses }: PlannerItem): void {
  const wanted = status.type === TaskStatusType.DONE ? TaskStatusType.READY : TaskStatusType.DONE;
  const next = statuses.find(({ type }) => type === wanted);
  if (next) void changeEventStatus(id, next.id);
}
