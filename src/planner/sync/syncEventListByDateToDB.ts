/**
 * Stores the answer about a range: its rows in portions, then its days and its cursor in one last write. So after a
 * crash in between, the next fetch requests the same again.
 */
import { database } from "@/database/database";
import { type DayEntry, EventListByDateModel } from "@/database/records/DayEntry";
import { type PlannerItem, type PlannerItemPatch, TaskModel } from "@/database/records/PlannerItem";
import { findPlannerItems } from "@/database/repositories/plannerItems";
import { logFaultyRow } from "@/database/repositories/putPatches";
import { storeInPortions } from "@/database/repositories/storeFetched";
import { endOfDay } from "@/formats/dates/arithmetic";
import { toMillis } from "@/formats/dates/dateValue";
import { setCalendarCursor } from "@/planner/dayIndex/calendarCursor";
import { isWithin } from "@/planner/dayIndex/itemDays";
import {
  itemIdsOf,
  NO_ENTRY,
  readDayIndex,
  readDays,
  reindex,
  withoutItems,
  writeDayIndex,
} from "@/planner/dayIndex/plannerDayIndex";
import type { DayRange, RangeAnswer } from "@/services/api/CalendarService";
import { changeRows, hasId, type RowChange, toItemRow } from "./changeRows";
import { referencesOf } from "./occurrences";
import { outdateRangesBefore, type PlannerChanges, tellOfChange } from "./PlannerChanges";

const DAY_KEY = /^\d{4}-\d\d-\d\d$/;

const listOf = <Item>(list: readonly Item[] | null | undefined): readonly Item[] => (Array.isArray(list) ? list : []);

export const recordsOf = (answer: RangeAnswer): PlannerItemPatch[] => listOf(answer.datas).filter(hasId);

/** Returns nothing for a malformed record, so that the others can still be stored. */
function toSoundRow(record: PlannerItemPatch | undefined, stored?: PlannerItem): PlannerItem | undefined {
  try {
    return record && toItemRow(record, stored);
  } catch (error) {
    logFaultyRow("tasks", record?.id ?? "", error);
    return undefined;
  }
}

/**
 * Stores the records. Ids of stale ones are added to `changes`, because the answer's days are stale for them as well.
 */
async function storeRecords(
  portion: readonly PlannerItemPatch[],
  answered: Map<string, PlannerItemPatch>,
  isFull: boolean,
  changes: PlannerChanges,
) {
  const stored = await findPlannerItems(portion.map(({ id }) => id));
  const rowChanges = portion.flatMap((record): RowChange[] => {
    const before = stored.get(record.id);
    const row = toSoundRow(record, before);
    const isOutdated = !row || (before && isOlder(record, row, before, changes));
    const after = isOutdated ? undefined : changes.revise(row, (id) => toSoundRow(answered.get(id)));
    if (!after || after !== row) changes.itemIds.add(record.id);
    return after ? [{ before, after }] : [];
  });
  await changeRows(rowChanges, !isFull);
}

/** Whether the record is older than its row. One without a time is, if the item was stored since the request. */
const isOlder = (record: PlannerItemPatch, row: PlannerItem, stored: PlannerItem, changes: PlannerChanges) =>
  record.updated_at ? row.updated_at < stored.updated_at : changes.itemIds.has(record.id);

/**
 * Deletes items, except those that were stored again since the request. `versions` holds the time of each item's last
 * version that is gone. A newer one may be on its way in another answer.
 */
async function destroyVersions(versions: ReadonlyMap<string, number>, changes: PlannerChanges): Promise<void> {
  const gone = new Map([...versions].filter(([id]) => !changes.itemIds.has(id)));
  const rows = await findPlannerItems(gone.keys());
  await changeRows([...rows.values()].map((before) => ({ before })));
  const isGone = ({ id, updated_at }: PlannerItem) => Number(updated_at) <= (gone.get(id) ?? Number.NEGATIVE_INFINITY);
  tellOfChange(changes, [...gone.keys()], (row) => (isGone(row) ? undefined : row));
}

/** All ids in the answer, also those of malformed records, and of occurrences that it only refers to. */
function namedIdsOf({ datas, list_by_date }: RangeAnswer): Set<string> {
  const records = listOf(datas).filter((record) => typeof record === "object" && record !== null);
  const references = records.flatMap(({ id, children }) => [
    ...referencesOf({ id, children: listOf(children).filter((child) => typeof child === "object" && child !== null) }),
  ]);
  const days = Object.values(list_by_date ?? {}).flatMap((entry) => [
    ...listOf(entry?.tasks),
    ...listOf(entry?.events),
  ]);
  return new Set([...records.map(({ id }) => String(id)), ...references.map(([id]) => id), ...days]);
}

/**
 * Deletes items that are missing in a full answer about their days, since their deletion was never heard of. They may
 * also have been moved out of the range, so only the stored version is gone. Items near the edges of the range may be
 * missing only because the service counts days in another time zone.
 */
async function destroyMissing(ids: readonly string[], range: DayRange, changes: PlannerChanges): Promise<void> {
  const rows = await findPlannerItems(ids);
  const missing = [...rows.values()].filter((row) => !row.is_offline_status && isWithin(row, range));
  await destroyVersions(new Map(missing.map((row) => [row.id, Number(row.updated_at)])), changes);
}

/** Whether the clocks change between now and that day, as for summer time. */
const hasOtherOffset = (day: string) => endOfDay(day).getTimezoneOffset() !== new Date().getTimezoneOffset();

/**
 * Replaces the stored days by those of the answer. Items that the service did not know about are then added again. So are
 * those on days with another UTC offset than now: the service knows only the present one, and is a day off with them.
 */
async function storeDays(
  { list_by_date }: RangeAnswer,
  emptied: DayRange | undefined,
  changes: PlannerChanges,
): Promise<void> {
  if (typeof list_by_date !== "object" || !list_by_date) return;
  const answered = Object.entries(list_by_date)
    .filter(([day]) => DAY_KEY.test(day))
    .map(([day, entry]) => EventListByDateModel.toRow({ id: day, list_by_date: entry }));
  const misplacedIds = answered.flatMap((row) => (hasOtherOffset(row.id) ? itemIdsOf(row.list_by_date) : []));
  const addedIds = new Set([...changes.itemIds, ...misplacedIds]);

  const entries = new Map<string, DayEntry>();
  if (emptied) for (const { id } of await readDays(emptied.from_date, emptied.to_date)) entries.set(id, NO_ENTRY);
  for (const row of answered) entries.set(row.id, withoutItems(row.list_by_date, addedIds));

  const stored = await readDayIndex([...entries.keys()]);
  const answeredIds = new Set([...entries.values()].flatMap(itemIdsOf));
  const unnamedIds = [...stored.values()].flatMap(itemIdsOf).filter((id) => !answeredIds.has(id));
  const rows = await findPlannerItems(new Set([...addedIds, ...unnamedIds]));
  await writeDayIndex(entries, stored);
  await reindex(
    [],
    [...rows.values()].filter((row) => row.is_offline_status || addedIds.has(row.id)),
  );
}

/** The user looks at the middle of the range, so its items are stored first. A long answer takes several seconds. */
function fromMiddle(records: Iterable<PlannerItemPatch>, { from_date, to_date }: DayRange): PlannerItemPatch[] {
  const middle = (toMillis(from_date) + toMillis(to_date)) / 2;
  return Array.from(records, (record) => ({ record, distance: Math.abs(toMillis(record.from_date) - middle) || 0 }))
    .sort((one, other) => one.distance - other.distance)
    .map(({ record }) => record);
}

async function storeAnswer(
  answer: RangeAnswer,
  range: DayRange,
  isFull: boolean,
  changes: PlannerChanges,
): Promise<boolean> {
  const time = toMillis(answer.updated_at) || 0;
  outdateRangesBefore(time);

  /** Skips the step if the answer has become stale as a whole. */
  const unlessOvertaken = async (store: () => Promise<void>): Promise<boolean> => {
    if (time < changes.outdatedBefore) return false;
    await store();
    return true;
  };

  const { sessionNumber } = changes;
  const records = new Map(recordsOf(answer).map((record) => [record.id, record]));
  const store = (portion: readonly PlannerItemPatch[]) => storeRecords(portion, records, isFull, changes);
  const destroy = (ids: readonly string[]) => destroyVersions(new Map(ids.map((id) => [id, time])), changes);
  const sorted = fromMiddle(records.values(), range);
  await storeInPortions(sorted, (portion) => unlessOvertaken(() => store(portion)), { sessionNumber });
  const deletedIds = listOf(answer.deleted_event_ids).filter((id) => typeof id === "string");
  await storeInPortions(deletedIds, (ids) => unlessOvertaken(() => destroy(ids)), { sessionNumber });
  if (isFull && Array.isArray(answer.datas)) {
    const namedIds = namedIdsOf(answer);
    const unnamedIds = (await database.table(TaskModel).toCollection().primaryKeys()).filter((id) => !namedIds.has(id));
    const destroyUnnamed = (ids: readonly string[]) => destroyMissing(ids, range, changes);
    await storeInPortions(unnamedIds, (portion) => unlessOvertaken(() => destroyUnnamed(portion)), { sessionNumber });
  }
  const storeRange = async () => {
    // The cursor is stored first, because days far from today are only indexed if their range was fetched.
    await setCalendarCursor(answer.updated_at, range.from_date, range.to_date);
    await storeDays(answer, isFull ? range : undefined, changes);
  };
  return database.writeAfterUser(() => unlessOvertaken(storeRange), sessionNumber);
}

let lastStore: Promise<unknown> = Promise.resolve();

/** Resolves when the answers that have arrived are stored. */
export const answersStored = (): Promise<unknown> => lastStore.catch(() => {});

/**
 * `isFull` is for a request without a cursor: days that are missing in the answer are empty. Returns false if the
 * answer was stale as a whole, because of a later answer or changed holiday settings; it has to be requested again
 * then. Answers are stored one after the other, because two fetches could otherwise make each other stale for ever.
 */
export function syncEventListByDateToDB(
  answer: RangeAnswer,
  range: DayRange,
  isFull: boolean,
  changes: PlannerChanges,
) {
  const store = () => storeAnswer(answer, range, isFull, changes);
  const stored = lastStore.then(store, store);
  lastStore = stored;
  return stored;
}
