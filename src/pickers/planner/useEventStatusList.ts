/*
 * Reads the stored statuses through the planner port, requests them for the given user, and
 * returns a sorted list.
 */
import { useEffect, useMemo } from "react";
import { plannerPort, type TaskStatus } from "@/pickers/pickerPorts";

/** The planner's status columns in their order; `fallback` serves while none are stored. */
export function useEventStatusList(fallback: readonly TaskStatus[] | undefined, userId: string, shouldFetch = true) {
  const stored = plannerPort.current.useStatuses();
  const statuses = stored.length > 0 ? stored : fallback;

  useEffect(() => {
    if (shouldFetch) void plannerPort.current.fetchEventStatusList(userId);
  }, [userId, shouldFetch]);

  // Sorting works in place, so a copy is sorted to leave the store's array and the fallback
  // untouched. Without either, the list is empty.
  const eventStatusList = useMemo(
    () => [...(statuses ?? [])].sort((first, second) => first.position - second.position),
    [statuses],
  );
  return { eventStatusList };
}
