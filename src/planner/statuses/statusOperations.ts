/** Changes of the user's own status columns. Each shows its failure, and returns whether it worked. */
import { isDeepEqual } from "@/database/observation/isDeepEqual";
import type { TaskStatus } from "@/database/records/PlannerItem";
import { getUid } from "@/foundation/storage/session";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { deleteStatus, storeFetchedStatuses, updateStatus, updateStatuses } from "@/planner/useCagendarStore";
import { CalendarService } from "@/services/api/CalendarService";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { type Attempt, createOnce } from "@/services/requests/createOnce";
import { underOverlay, withoutOverlay } from "@/services/requests/underOverlay";
import { sortStatuses } from "./statusRules";

type OnFailure = (message: string) => void;

/** `statuses` are used if none are stored. */
export const openStatusListEditor = (statuses?: readonly TaskStatus[]): void =>
  modalManager.open(ModalName.UPDATE_TASK_LIST_STATUS_MODAL, { userId: getUid() ?? "", statuses });

/** Does not cover the window, since the user need not wait for the change of a colour. */
export const updateEventStatus = ({ id, name, character, color }: TaskStatus): Promise<boolean> =>
  withoutOverlay(
    "updateEventStatus",
    async () => updateStatus(await CalendarService.updateEventTaskStatus({ status_id: id, name, character, color })),
    alertLostConnection,
  );

/** Treats the list as one entry, which is a new one if it has other ids. */
const toEntry = (statuses: readonly TaskStatus[] = []) => ({ id: statuses.map(({ id }) => id).join(), statuses });

const fetchStatuses = async () =>
  (await CalendarService.getEventStatusList({ user_id: getUid() ?? "" })).statuses ?? [];

const lookOf = ({ name, character, color }: TaskStatus) => [name, character || "", color];

const hasLooksOf = (statuses: readonly TaskStatus[], entered: readonly TaskStatus[]) =>
  entered.every((status) => statuses.some((other) => isDeepEqual(lookOf(other), lookOf(status))));

/**
 * `applyTo` returns what to save of the list that the user has `entered`, since changes on other devices are not pushed.
 * A new status has no id at the service, so a save without an answer must not simply be repeated.
 */
export const saveStatuses = (
  entered: readonly TaskStatus[],
  applyTo: (present: readonly TaskStatus[]) => readonly TaskStatus[],
  attempt: Attempt,
  onFailure: OnFailure,
): Promise<boolean> =>
  underOverlay(
    "saveStatuses",
    async () => {
      const present = await fetchStatuses();
      // Also shows a first version that has arrived, although its answer was lost.
      storeFetchedStatuses(present);
      const isStored = (id: string) => present.some((status) => status.id === id);
      const statuses = applyTo(sortStatuses(present)).map((status, position) => ({
        ...status,
        id: isStored(status.id) ? status.id : undefined,
        position,
      }));
      const saved = await createOnce(attempt, entered, {
        send: async () => toEntry((await CalendarService.saveEventStatuses({ statuses })).statuses),
        knownIds: () => [toEntry(present).id],
        look: async () => [toEntry(await fetchStatuses())],
        isFrom: (entry) => hasLooksOf(entry.statuses, entered),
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
