import { database } from "@/database/database";
import type { PlannerItemPatch } from "@/database/records/PlannerItem";
import { findPlannerItem } from "@/database/repositories/plannerItems";
import { showErrorToast } from "@/kit/feedback/toasts";
import { CalendarService } from "@/services/api/CalendarService";
import { getErrorMessage } from "@/services/http/ApiError";
import { applyChange } from "./applyChange";
import { guardPlannerAnswer } from "./PlannerChanges";

interface PlannerEventDetail {
  event: PlannerItemPatch | undefined;
  /** Only set when there is no item to show. */
  error?: unknown;
}

/** Fetches and stores a planner item. One that the service does not know yet is returned as it is stored. */
export async function fetchPlannerItem(id: string): Promise<PlannerItemPatch | undefined> {
  const stored = await findPlannerItem(id);
  if (stored?.is_offline_status) return stored;
  return guardPlannerAnswer(async (changes) => {
    const event = await CalendarService.getEventDetail({ event_id: id });
    await database.writeAfterUser(() => applyChange(event, changes, true), changes.sessionNumber);
    return event;
  });
}

/** Fetches and stores a planner item. After a failure, shows it and returns the stored item. */
export async function loadPlannerEventDetail(id: string | null | undefined): Promise<PlannerEventDetail | undefined> {
  if (!id) return undefined;
  try {
    return { event: await fetchPlannerItem(id) };
  } catch (error) {
    showErrorToast(getErrorMessage(error));
    const event = await findPlannerItem(id);
    return event ? { event } : { event, error };
  }
}
