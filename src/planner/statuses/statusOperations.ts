/** Changes of the user's own status columns. Each shows its failure, and returns whether it worked. */
import { isDeepEqual } from "@/database/observation/isDeepEqual";
import type { TaskStatus } from "@/database/records/PlannerItem";
import { getUid } from "@/foundation/storage/session";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { deleteStatus, getStatuses, updateStatus, updateStatuses } from "@/planner/useCagendarStore";
import { CalendarService } from "@/services/api/CalendarService";
import { showActionFailure } from "@/services/requests/actionFailure";
import { type Attempt, createOnce } from "@/services/requests/createOnce";
import { underOverlay } from "@/services/requests/underOverlay";

type OnFailure = (message: string) => void;

/** `statuses` are used if none are stored. */
export const openStatusListEditor = (statuses?: readonly TaskStatus[]): void =>
  modalManager.open(ModalName.UPDATE_TASK_LIST_STATUS_MODAL, { userId: getUid() ?? "", statuses });

/** Does not cover the window, since the user need not wait for the change of a colour. */
export async function updateEventStatus({ id, name, character, color }: TaskStatus): Promise<boolean> {
  try {
    updateStatus(await CalendarService.updateEventTaskStatus({ status_id: id, name, character, color }));
    return true;
  } catch (error) {
    showActionFailure("updateEventStatus", error);
    return false;
  }
}

/** Treats the list as one entry, which is a new one if it has other ids. */
const toEntry = (statuses: readonly TaskStatus[] = []) => ({ id: statuses.map(({ id }) => id).join(), statuses });

const namesOf = (statuses: readonly Partial<TaskStatus>[]) => statuses.map(({ name }) => name);

/** A new status has no id, so a save without an answer must not simply be repeated. */
export const saveStatuses = (
  statuses: Partial<TaskStatus>[],
  attempt: Attempt,
  onFailure: OnFailure,
): Promise<boolean> =>
  underOverlay(
    "saveStatuses",
    async () => {
      const saved = await createOnce(attempt, statuses, {
        send: async () => toEntry((await CalendarService.saveEventStatuses({ statuses })).statuses),
        knownIds: () => [toEntry(getStatuses()).id],
        look: async () => [toEntry((await CalendarService.getEventStatusList({ user_id: getUid() ?? "" })).statuses)],
        isFrom: (entry) => isDeepEqual(namesOf(entry.statuses), namesOf(statuses)),
      });
      updateStatuses(saved.statuses);
    },
    onFailure,
  );

export const deleteEventStatus = (id: string, onFailure: OnFailure): Promise<boolean> =>
  underOverlay(
    "deleteEventStatus",
    async () => {
      await CalendarService.deleteEventTaskStatus({ status_id: id });
      deleteStatus({ id });
    },
    onFailure,
  );
