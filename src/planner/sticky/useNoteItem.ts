import { useEffect, useState } from "react";
import type { PlannerItem } from "@/database/records/PlannerItem";
import { usePlannerItem } from "@/planner/items/useTasksByIds";
import { fetchPlannerItem } from "@/planner/sync/loadPlannerEventDetail";
import { ApiError } from "@/services/http/ApiError";
import { ResponseCode } from "@/services/http/ResponseCode";
import { retryPause } from "@/services/requests/retryPause";

interface NoteItem {
  item: PlannerItem | undefined;
  /** Whether the service does not find the item: it was deleted, or is no longer shared with the user. */
  isGone: boolean;
}

/** Not so when something on the way answered in the service's place. */
const isItemUnknown = (error: unknown): boolean =>
  error instanceof ApiError && error.code === ResponseCode.NOT_FOUND && error.status === undefined;

/**
 * Follows an item's stored row. It also vanishes when the item was moved to days that are not stored, so the service is
 * asked for the item until it has answered.
 */
export function useNoteItem(itemId: string | undefined): NoteItem {
  const row = usePlannerItem(itemId);
  const isMissing = row === null;
  const [isDeleted, setDeleted] = useState(false);

  useEffect(() => {
    if (!itemId) return undefined;
    let isCurrent = true;
    let timer: ReturnType<typeof setTimeout> | undefined;
    async function ask(id: string, earlierFailures = 0): Promise<void> {
      const isUnknown = await fetchPlannerItem(id).then(() => false, isItemUnknown);
      if (!isCurrent || !isMissing) return;
      if (isUnknown) setDeleted(true);
      else timer = setTimeout(() => void ask(id, earlierFailures + 1), retryPause(earlierFailures));
    }
    void ask(itemId);
    return () => {
      isCurrent = false;
      clearTimeout(timer);
      setDeleted(false);
    };
  }, [itemId, isMissing]);

  return { item: row ?? undefined, isGone: isMissing && isDeleted };
}
