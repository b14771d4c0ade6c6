/** Stores the results of the user's own operations. These functions do not show or hide the overlay. */
import { database } from "@/database/database";
import { ActionTarget, type PlannerItemPatch } from "@/database/records/PlannerItem";
import { attempt } from "@/foundation/attempt";
import type { PlannerDeletion } from "@/services/api/CalendarService";
import { applyChange } from "./applyChange";
import { applyDeletion } from "./applyDeletion";
import { PLANNER_TABLES } from "./changeRows";
import { guardPlannerAnswer, type PlannerChanges } from "./PlannerChanges";

const write = (changes: PlannerChanges, work: () => Promise<void>) =>
  database.write(PLANNER_TABLES, work, changes.sessionNumber);

/** For an item that is not from the service, such as an offline one. Rejects when it could not be stored. */
export const handleInsertUpdateActionTargetToDb = (record: PlannerItemPatch): Promise<void> =>
  guardPlannerAnswer((changes) => write(changes, () => applyChange(record, changes)));

/** Rejects when the rows could not be deleted. */
export const handleDeleteActionTargetToDb = (notice: PlannerDeletion): Promise<void> =>
  guardPlannerAnswer((changes) => write(changes, () => applyDeletion(notice, changes)));

/**
 * Sends a request that returns a changed item, and stores the item unless the answer is stale. It replaces the offline
 * item `replacedId`. Rejects only when the request fails. A failed write is no reason to send the request again,
 * because the next fetch returns the item.
 */
export const requestAndApply = (request: () => Promise<PlannerItemPatch>, replacedId?: string) =>
  guardPlannerAnswer(async (changes) => {
    const record = await request();
    await attempt("requestAndApply", () =>
      write(changes, async () => {
        await applyDeletion({ deleted_event_id: replacedId, action_target: ActionTarget.EVENT_AND_CHILDREN }, changes);
        await applyChange(record, changes);
      }),
    );
    return record;
  });
