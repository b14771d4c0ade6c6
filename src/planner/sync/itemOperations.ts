/** What the user does to a stored item. Each covers the window, shows its failure, and returns whether it worked. */
import { ActionTarget, type PlannerItem, type PlannerItemPatch } from "@/database/records/PlannerItem";
import { CalendarService, type TimeChange } from "@/services/api/CalendarService";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { underOverlay } from "@/services/requests/underOverlay";
import { handleDeleteActionTargetToDb, requestAndApply } from "./storeChanges";

const action_target = ActionTarget.EVENT_AND_CHILDREN;

const changeItem = (tag: string, request: () => Promise<{ event: PlannerItemPatch }>) =>
  underOverlay(tag, () => requestAndApply(async () => (await request()).event), alertLostConnection);

/** `eventId` names an item or one of its check-list lines. */
export const changeEventStatus = (eventId: string, statusId: string): Promise<boolean> =>
  changeItem("changeEventStatus", () =>
    CalendarService.changeEventStatus({ event_id: eventId, status_id: statusId, action_target }),
  );

/** `eventId` names an item or one of its check-list lines. */
export const reopenTaskEventStatus = (eventId: string): Promise<boolean> =>
  changeItem("reopenTaskEventStatus", () => CalendarService.reopenEventTask({ event_id: eventId, action_target }));

export const updateEventTime = (request: TimeChange, onFailure: (message: string) => void): Promise<boolean> =>
  underOverlay("updateEventTime", () => requestAndApply(() => CalendarService.eventTimeUpdate(request)), onFailure);

/** The service decides which occurrences are deleted. An offline item is only deleted on this device. */
export function deleteEventTask(item: Pick<PlannerItem, "id" | "is_offline_status">): Promise<boolean> {
  async function remove() {
    const notice = item.is_offline_status
      ? { action_target }
      : await CalendarService.deleteEventTask({ event_id: item.id });
    await handleDeleteActionTargetToDb({ ...notice, deleted_event_id: item.id });
  }
  return underOverlay("deleteEventTask", remove, alertLostConnection);
}
