/**
 * For each local day the ids of its items in their order, with its holidays and birthdays, so that a month is drawn
 * without a look at all items. The index only changes inside the write that changes the rows: no crash can part them.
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

/** Each id stands in a list once. */
export function withoutItems(entry: DayEntry, ids: ReadonlySet<string>): DayEntry {
  const keep = (list: readonly string[] = []) => [...new Set(list)].filter((id) => !ids.has(id));
  return { ...entry, tasks: keep(entry.tasks), events: keep(entry.events) };
}

/** Inside a write. Writes the days that differ from the stored ones. Empty lists and empty days are not kept. */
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
 * Inside a write, once the rows have been changed. Takes the items off the days of their former rows and puts them on
 * those of their new ones. A list that gets an item is sorted, and loses the ids that have no row.
 */
export async function reindex(before: readonly PlannerItem[], after: readonly PlannerItem[]): Promise<void> {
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
      // An item that stays keeps its place among its equals.
      const staying = (storedEntry[name] ?? []).filter((id) => !movedIds.has(id) || arriving.includes(id));
      unsorted.push({ day, entry, name, ids: [...new Set([...staying, ...arriving])] });
    }
  }

  const rows = await findPlannerItems(new Set(unsorted.flatMap(({ ids }) => ids)));
  for (const { day, entry, name, ids } of unsorted) {
    const items = ids.flatMap((id) => rows.get(id) ?? []);
    entry[name] = sortDayTaskIds(items, day);
  }
  await writeDayIndex(entries, stored);
}
