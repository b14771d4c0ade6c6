import { useEffect, useState } from "react";
import type { PlannerItem } from "@/database/records/PlannerItem";
import { usePlannerItem } from "@/planner/items/useTasksByIds";
import { loadPlannerEventDetail } from "@/planner/sync/loadPlannerEventDetail";
import { isRefusal } from "@/services/http/failureKinds";
import { retryPause } from "@/services/requests/retryPause";

interface NoteItem {
  item: PlannerItem | undefined;
  /** Whether the service has refused the item: it was deleted, or is no longer shared with the user. */
  isGone: boolean;
}

/**
 * Follows an item's stored row. It also vanishes when the item was moved to days that are not stored, so the service is
 * asked for the item until it has answered.
 */
export function useNoteItem(itemId: string | undefined): NoteItem {
  const row = usePlannerItem(itemId);
  const isMissing = row === null;
  const [isRefused, setRefused] = useState(false);

  useEffect(() => {
    if (!itemId) return undefined;
    let isCurrent = true;
    let timer: ReturnType<typeof setTimeout> | undefined;
    async function ask(id: string, earlierFailures = 0): Promise<void> {
      const answer = await loadPlannerEventDetail(id);
      if (!isCurrent || !isMissing) return;
      if (isRefusal(answer?.error)) setRefused(true);
      else timer = setTimeout(() => void ask(id, earlierFailures + 1), retryPause(earlierFailures));
    }
    void ask(itemId);
    return () => {
      isCurrent = false;
      clearTimeout(timer);
      setRefused(false);
    };
  }, [itemId, isMissing]);

  return { item: row ?? undefined, isGone: isMissing && isRefused };
}
