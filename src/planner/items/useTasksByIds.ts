import { useMemo, useState } from "react";
import { useObserved } from "@/database/hooks/useObserved";
import { observeRows } from "@/database/observation/observeRows";
import { shared } from "@/database/observation/shared";
import type { DayEntry } from "@/database/records/DayEntry";
import { type PlannerItem, TaskModel } from "@/database/records/PlannerItem";
import { findPlannerItems } from "@/database/repositories/plannerItems";
import { itemIdsOf } from "@/planner/dayIndex/plannerDayIndex";

const observeItems = shared((idsAsJson: string) => {
  const ids = new Set<string>(JSON.parse(idsAsJson));
  return observeRows(TaskModel, {
    read: async () => [...(await findPlannerItems(ids)).values()],
    belongs: (item) => ids.has(item.id),
  });
});

/** Returns undefined until the item was read, or without an id; null while it is not stored. */
export function usePlannerItem(id: string | null | undefined): PlannerItem | null | undefined {
  const rows = useObserved(useMemo(() => (id ? observeItems(JSON.stringify([id])) : undefined), [id]));
  return rows && (rows[0] ?? null);
}

/**
 * Observes the rows of all items on these days, by id. When the ids change, the former rows are returned until the new
 * ones have been read, so that nothing flickers.
 */
export function useTasksByIds(entries: ReadonlyMap<string, DayEntry> | undefined): ReadonlyMap<string, PlannerItem> {
  const observation = useMemo(() => {
    const ids = new Set([...(entries?.values() ?? [])].flatMap(itemIdsOf));
    return ids.size > 0 ? observeItems(JSON.stringify([...ids].sort())) : undefined;
  }, [entries]);
  const read = useObserved(observation);
  const [rows, setRows] = useState(read);
  if (read && read !== rows) setRows(read);
  return useMemo(() => new Map(rows?.map((row) => [row.id, row])), [rows]);
}
