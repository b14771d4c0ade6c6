/** How the results of the user's own operations reach the database. None of these shows or hides the overlay. */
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

/** For an item that no request has brought, such as an offline one. Rejects when it could not be stored. */
export const handleInsertUpdateActionTargetToDb = (record: PlannerItemPatch): Promise<void> =>
  guardPlannerAnswer((changes) => write(changes, () => applyChange(record, changes)));

/** Rejects when the rows could not be destroyed. */
export const handleDeleteActionTargetToDb = (notice: PlannerDeletion): Promise<void> =>
  guardPlannerAnswer((changes) => write(changes, () => applyDeletion(notice, changes)));

/**
 * Sends a request that answers a changed item, and stores that, unless a later change has overtaken it. The item takes
 * the place of the offline item `replacedId`. Rejects only when the request fails: what the service has taken must not
 * be sent again, and the next fetch brings it.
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
