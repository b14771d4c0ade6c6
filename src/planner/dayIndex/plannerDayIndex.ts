/**
 * An index with the sorted item ids, the holidays and the birthdays of each local day, so that a month can be drawn
 * without reading all items. It is updated in the same write as the rows, so that no crash can separate them.
 */
import { database } from "@/database/database";
import { isDeepEqual } from "@/database/observation/isDeepEqual";
import { type DayEntry, type DayIndexRow, EventListByDateModel } from "@/database/records/DayEntry";
import type { PlannerItem } from "@/database/records/PlannerItem";
import { isTaskType } from "@/database/records/plannerTitles";
import { findPlannerItems } from "@/database/repositories/plannerItems";
import { isNotNullOrEmpty } from "@/foundation/emptiness";
import { readFetchedRanges } from "./calendarCursor";
import { sortDayTaskIds } from "./dayOrder";
import { itemDays, keptSpans } from "./itemDays";

type ListName = "tasks" | "events";

export const NO_ENTRY: DayEntry = Object.freeze({});

const table = () => database.table(EventListByDateModel);

export const itemIdsOf = ({ tasks = [], events = [] }: DayEntry): string[] => [...tasks, ...events];

export const readDays = (from: string, to: string): Promise<DayIndexRow[]> =>
  table().where("id").between(from, to, true, true).toArray();

export async function readDayIndex(days: readonly string[]): Promise<Map<string, DayEntry>> {
  const rows = await table().bulkGet([...days]);
  return new Map(days.map((day, index) => [day, rows[index]?.list_by_date ?? NO_ENTRY]));
}

/** Returns the entry without these items and without duplicate ids. */
export function withoutItems(entry: DayEntry, ids: ReadonlySet<string>): DayEntry {
  const keep = (list: readonly string[] = []) => [...new Set(list)].filter((id) => !ids.has(id));
  return { ...entry, tasks: keep(entry.tasks), events: keep(entry.events) };
}

/** Call it inside a write. Writes only days that differ from the stored ones. Empty lists and days are removed. */
export async function writeDayIndex(entries: ReadonlyMap<string, DayEntry>, stored: ReadonlyMap<string, DayEntry>) {
  const rows = [...entries]
    .map(([id, entry]) => ({
      id,
      list_by_date: Object.fromEntries(Object.entries(entry).filter(([, list]) => isNotNullOrEmpty(list))),
    }))
    .filter(({ id, list_by_date }) => !isDeepEqual(list_by_date, stored.get(id) ?? NO_ENTRY));
  const isFilled = (row: (typeof rows)[number]) => isNotNullOrEmpty(row.list_by_date);
  await Promise.all([
    table().bulkPut(rows.filter(isFilled)),
    table().bulkDelete(rows.filter((row) => !isFilled(row)).map(({ id }) => id)),
  ]);
}

/**
 * Call it inside a write, after the rows were changed. Moves the items from the days of their former rows to those of
 * the new ones. Lists that get an item are sorted again, and ids without a row are removed from them. This reads all
 * rows of these days, so do it only once for a long answer, and pass `isSorted` as false before.
 */
export async function reindex(
  before: readonly PlannerItem[],
  after: readonly PlannerItem[],
  isSorted = true,
): Promise<void> {
  if (before.length + after.length === 0) return;
  const kept = keptSpans(await readFetchedRanges());
  const arrivals = new Map<string, Partial<Record<ListName, string[]>>>();
  for (const item of before) for (const day of itemDays(item, kept)) arrivals.set(day, {});
  for (const item of after) {
    const name = isTaskType(item.event_type) ? "tasks" : "events";
    for (const day of itemDays(item, kept)) {
      const lists = arrivals.get(day) ?? {};
      lists[name] ??= [];
      lists[name].push(item.id);
      arrivals.set(day, lists);
    }
  }

  const stored = await readDayIndex([...arrivals.keys()]);
  const movedIds = new Set([...before, ...after].map(({ id }) => id));
  const entries = new Map<string, DayEntry>();
  const unsorted: { day: string; entry: DayEntry; name: ListName; ids: string[] }[] = [];
  for (const [day, storedEntry] of stored) {
    const entry = withoutItems(storedEntry, movedIds);
    entries.set(day, entry);
    for (const name of ["tasks", "events"] as const) {
      const arriving = arrivals.get(day)?.[name];
      if (!arriving) continue;
      // Items that stay on the day keep their position, so that the stable sort does not reorder equal ones.
      const staying = (storedEntry[name] ?? []).filter((id) => !movedIds.has(id) || arriving.includes(id));
      const ids = [...new Set([...staying, ...arriving])];
      if (isSorted) unsorted.push({ day, entry, name, ids });
      else entry[name] = ids;
    }
  }

  const rows = await findPlannerItems(new Set(unsorted.flatMap(({ ids }) => ids)));
  for (const { day, entry, name, ids } of unsorted) {
    const items = ids.flatMap((id) => rows.get(id) ?? []);
    entry[name] = sortDayTaskIds(items, day);
  }
  await writeDayIndex(entries, stored);
}
