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

const NO_ROWS: readonly PlannerItem[] = [];
const NO_ITEMS: ReadonlyMap<string, PlannerItem> = new Map();

/**
 * Observes the rows of all items on these days, by id. Undefined until the first ones have been read. When the ids
 * change, the former rows are returned until the new ones have been read, so that nothing flickers.
 */
export function useItemsOnDays(
  entries: ReadonlyMap<string, DayEntry> | undefined,
): ReadonlyMap<string, PlannerItem> | undefined {
  const observation = useMemo(() => {
    const ids = new Set([...(entries?.values() ?? [])].flatMap(itemIdsOf));
    return ids.size > 0 ? observeItems(JSON.stringify([...ids].sort())) : undefined;
  }, [entries]);
  const read = useObserved(observation) ?? (entries && !observation ? NO_ROWS : undefined);
  const [rows, setRows] = useState(read);
  if (read && read !== rows) setRows(read);
  return useMemo(() => rows && new Map(rows.map((row) => [row.id, row])), [rows]);
}

/** Like `useItemsOnDays`, but empty until the first rows have been read. */
export const useTasksByIds = (entries: ReadonlyMap<string, DayEntry> | undefined): ReadonlyMap<string, PlannerItem> =>
  useItemsOnDays(entries) ?? NO_ITEMS;
