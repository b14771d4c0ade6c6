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

/** Observes the rows of all items on these days. Undefined until they have been read. */
export function useItemsOnDays(entries: ReadonlyMap<string, DayEntry> | undefined): readonly PlannerItem[] | undefined {
  const observation = useMemo(() => {
    const ids = new Set([...(entries?.values() ?? [])].flatMap(itemIdsOf));
    return ids.size > 0 ? observeItems(JSON.stringify([...ids].sort())) : undefined;
  }, [entries]);
  return useObserved(observation) ?? (entries && !observation ? NO_ROWS : undefined);
}

/** Returns the former value until there is a new one, so that nothing flickers while something else is read. */
export function useLastRead<Value extends object>(read: Value | undefined): Value | undefined {
  const [last, setLast] = useState(read);
  if (read && read !== last) setLast(read);
  return read ?? last;
}

/** Observes the rows of all items on these days, by id. */
export function useTasksByIds(entries: ReadonlyMap<string, DayEntry> | undefined): ReadonlyMap<string, PlannerItem> {
  const rows = useLastRead(useItemsOnDays(entries));
  return useMemo(() => new Map(rows?.map((row) => [row.id, row])), [rows]);
}
