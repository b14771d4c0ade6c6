import { useEffect, useState } from "react";
import type { PlannerItem } from "@/database/records/PlannerItem";
import { isInternetReachable } from "@/foundation/sessionGlobals";
import { usePlannerItem } from "@/planner/items/useTasksByIds";
import { loadPlannerEventDetail } from "@/planner/sync/loadPlannerEventDetail";
import { getErrorMessage } from "@/services/http/ApiError";

interface EventTaskDetail {
  eventDetail: PlannerItem | undefined;
  /** True until the fetch has ended. The stored item may be available before. */
  isLoading: boolean;
  /** The failure, if the item could not be fetched and is not stored either. */
  errorMessage: string | undefined;
}

/** Fetches an item once, and follows its stored row. */
export function useEventTaskDetail(eventId: string | undefined): EventTaskDetail {
  const row = usePlannerItem(eventId);
  const [ended, setEnded] = useState<{ eventId: string; error?: unknown }>();

  useEffect(() => {
    if (!eventId) return undefined;
    let isCurrent = true;
    const fetching = isInternetReachable() ? loadPlannerEventDetail(eventId) : Promise.resolve(undefined);
    void fetching.then((result) => isCurrent && setEnded({ eventId, error: result?.error }));
    return () => {
      isCurrent = false;
    };
  }, [eventId]);

  const outcome = ended?.eventId === eventId ? ended : undefined;
  return {
    eventDetail: row ?? undefined,
    isLoading: Boolean(eventId) && (!outcome || row === undefined),
    errorMessage: outcome?.error && !row ? getErrorMessage(outcome.error) : undefined,
  };
}
