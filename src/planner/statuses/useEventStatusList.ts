/*
 * Reads the statuses from the store and, unless told otherwise, starts a fetch whose own result is
 * not used here.
 */
import { useEffect, useMemo } from "react";
import type { TaskStatus } from "@/database/records/PlannerItem";
import { fetchEventStatusList } from "@/planner/sync/fetchEventStatusList";
import { selectStatuses, useCagendarStore } from "@/planner/useCagendarStore";
import { sortStatuses } from "./statusRules";

/** The user's sorted statuses, or `fallback` if none are stored. */
export function useEventStatusList(fallback: readonly TaskStatus[] | undefined, userId: string, shouldFetch = true) {
  const stored = useCagendarStore(selectStatuses);
  const statuses = stored.length > 0 ? stored : fallback;

  useEffect(() => {
    if (shouldFetch) void fetchEventStatusList(userId);
  }, [userId, shouldFetch]);

  // Sorting creates a new array, so the memo keeps the returned one stable until the stored list
  // or the fallback is another object.
  return { eventStatusList: useMemo(() => sortStatuses(statuses ?? []), [statuses]) };
}
