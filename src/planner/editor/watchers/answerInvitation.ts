/** Answers to the invitation to an item. Each covers the window, shows its failure, and returns whether it worked. */
import { ActionTarget, type PlannerItem, WatcherAction } from "@/database/records/PlannerItem";
import { seriesIdOf } from "@/planner/items/itemRules";
import { handleDeleteActionTargetToDb, requestAndApply } from "@/planner/sync/storeChanges";
import { CalendarService } from "@/services/api/CalendarService";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { underOverlay } from "@/services/requests/underOverlay";

const eventWatcherAction = (event_id: string, action: WatcherAction) =>
  CalendarService.eventWatcherAction({ event_id, action });

export function acceptInvitation({ id }: PlannerItem): Promise<boolean> {
  async function accept() {
    const answer = await eventWatcherAction(id, WatcherAction.ACCEPT);
    return answer?.id ? answer : CalendarService.getEventDetail({ event_id: id });
  }
  return underOverlay("acceptInvitation", () => requestAndApply(accept), alertLostConnection);
}

/** Declines the whole series, and deletes it from this device. */
export function declineInvitation(item: PlannerItem): Promise<boolean> {
  async function decline() {
    const seriesId = seriesIdOf(item);
    await eventWatcherAction(seriesId, WatcherAction.REFUSE);
    await handleDeleteActionTargetToDb({ deleted_event_id: seriesId, action_target: ActionTarget.EVENT_AND_CHILDREN });
  }
  return underOverlay("declineInvitation", decline, alertLostConnection);
}
