import type { PlannerItemPatch } from "@/database/records/PlannerItem";
import { findPlannerItem, upsertPlannerItems } from "@/database/repositories/plannerItems";
import { showErrorToast } from "@/kit/feedback/toasts";
import { CalendarService } from "@/services/api/CalendarService";
import { getErrorMessage } from "@/services/http/ApiError";

interface PlannerEventDetail {
  event: PlannerItemPatch | undefined;
  /** Only when there is no item to show. */
  error?: unknown;
}

/** Fetches and stores a planner item. When that fails it shows why, and answers the stored one. */
export async function loadPlannerEventDetail(id: string | null | undefined): Promise<PlannerEventDetail | undefined> {
  if (!id) return undefined;
  try {
    const event = await CalendarService.getEventDetail({ event_id: id });
    await upsertPlannerItems([event]);
    return { event };
  } catch (error) {
    showErrorToast(getErrorMessage(error));
    const event = await findPlannerItem(id);
    return event ? { event } : { event, error };
  }
}
