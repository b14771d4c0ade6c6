/**
 * Stores the answer of a range: its rows in portions, then its days and its cursor in one last write. Wherever a crash
 * cuts it off, the next fetch asks for the same again.
 */
import { database } from "@/database/database";
import { type DayEntry, EventListByDateModel } from "@/database/records/DayEntry";
import type { PlannerItem, PlannerItemPatch } from "@/database/records/PlannerItem";
import { findPlannerItems } from "@/database/repositories/plannerItems";
import { logFaultyRow } from "@/database/repositories/putPatches";
import { storeInPortions } from "@/database/repositories/storeFetched";
import { toMillis } from "@/formats/dates/dateValue";
import { setCalendarCursor } from "@/planner/dayIndex/calendarCursor";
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
import { outdateRangesBefore, type PlannerChanges, tellOfChange } from "./PlannerChanges";

const DAY_KEY = /^\d{4}-\d\d-\d\d$/;

const listOf = <Item>(list: Item[] | undefined): Item[] => (Array.isArray(list) ? list : []);

export const recordsOf = (answer: RangeAnswer): PlannerItemPatch[] => listOf(answer.datas).filter(hasId);

/** A record with a fault of its own must not cost the others their place. */
function toSoundRow(record: PlannerItemPatch | undefined, stored?: PlannerItem): PlannerItem | undefined {
  try {
    return record && toItemRow(record, stored);
  } catch (error) {
    logFaultyRow("tasks", record?.id ?? "", error);
    return undefined;
  }
}

/** An item whose record does not count as it came joins the changes: the answer's days are wrong about it too. */
async function storeRecords(
  portion: readonly PlannerItemPatch[],
  answered: Map<string, PlannerItemPatch>,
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
  await changeRows(rowChanges);
}

/** A record without a time loses against whatever was stored since the request. */
const isOlder = (record: PlannerItemPatch, row: PlannerItem, stored: PlannerItem, changes: PlannerChanges) =>
  record.updated_at ? row.updated_at < stored.updated_at : changes.itemIds.has(record.id);

/** An item that has come back since the request stays. */
async function destroyDeleted(ids: readonly string[], time: number, changes: PlannerChanges): Promise<void> {
  const deleted = new Set(ids.filter((id) => typeof id === "string" && !changes.itemIds.has(id)));
  const rows = await findPlannerItems(deleted);
  await changeRows([...rows.values()].map((before) => ({ before })));
  tellOfChange(changes, [...deleted], (row) =>
    deleted.has(row.id) && Number(row.updated_at) <= time ? undefined : row,
  );
}

/** The answer's days replace the stored ones. What the service could not know is then put back by its rows. */
async function storeDays(
  { list_by_date }: RangeAnswer,
  emptied: DayRange | undefined,
  changes: PlannerChanges,
): Promise<void> {
  if (typeof list_by_date !== "object" || !list_by_date) return;
  const entries = new Map<string, DayEntry>();
  if (emptied) for (const { id } of await readDays(emptied.from_date, emptied.to_date)) entries.set(id, NO_ENTRY);
  for (const [id, entry] of Object.entries(list_by_date)) {
    const row = { id, list_by_date: entry };
    if (DAY_KEY.test(id)) entries.set(id, withoutItems(EventListByDateModel.toRow(row).list_by_date, changes.itemIds));
  }

  const stored = await readDayIndex([...entries.keys()]);
  const answeredIds = new Set([...entries.values()].flatMap(itemIdsOf));
  const unnamedIds = [...stored.values()].flatMap(itemIdsOf).filter((id) => !answeredIds.has(id));
  const rows = await findPlannerItems(new Set([...changes.itemIds, ...unnamedIds]));
  await writeDayIndex(entries, stored);
  await reindex(
    [],
    [...rows.values()].filter((row) => row.is_offline_status || changes.itemIds.has(row.id)),
  );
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
  const store = (portion: readonly PlannerItemPatch[]) => storeRecords(portion, records, changes);
  const destroy = (ids: readonly string[]) => destroyDeleted(ids, time, changes);
  await storeInPortions([...records.values()], (portion) => unlessOvertaken(() => store(portion)), { sessionNumber });
  await storeInPortions(listOf(answer.deleted_event_ids), (ids) => unlessOvertaken(() => destroy(ids)), {
    sessionNumber,
  });
  const storeRange = async () => {
    // The cursor is stored first, because days far from today are only indexed if their range was fetched.
    await setCalendarCursor(answer.updated_at, range.from_date, range.to_date);
    await storeDays(answer, isFull ? range : undefined, changes);
  };
  return database.writeAfterUser(() => unlessOvertaken(storeRange), sessionNumber);
}

let lastStore: Promise<unknown> = Promise.resolve();

/**
 * `isFull` is the answer to a request without a cursor: the days that it does not name hold nothing. Returns false
 * when it was overtaken as a whole, by a later answer or by a change of the holidays, and has to be asked for again.
 * Answers are stored one after the other, or two fetches could go on overtaking each other for ever.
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
