/**
 * The fetch cursors of the planner's ranges. They are in the same table as the days, and are written together with
 * them.
 */
import { database } from "@/database/database";
import { EventListByDateModel } from "@/database/records/DayEntry";
import { toMillis } from "@/formats/dates/dateValue";
import { toUserKey } from "@/foundation/storage/session";
import type { DayRange } from "@/services/api/CalendarService";

const PREFIX = "LAST_FETCH_CALENDAR_";

const table = () => database.table(EventListByDateModel);
const readCursorKeys = () => table().where("id").startsWith(PREFIX).primaryKeys();

export const calendarCursorKey = (from: string, to: string): string => toUserKey(`${PREFIX}${from}_${to}`);

export const getCalendarCursor = async (from: string, to: string): Promise<string | undefined> =>
  (await table().get(calendarCursorKey(from, to)))?.updated_at;

/** Call it inside a write. A cursor only moves forward. */
export async function setCalendarCursor(time: string | undefined, from: string, to: string): Promise<void> {
  if (typeof time !== "string" || !(toMillis(time) > toMillis(await getCalendarCursor(from, to)))) return;
  const cursor = { id: calendarCursorKey(from, to), updated_at: time };
  await table().put(cursor);
}

export async function readFetchedRanges(): Promise<DayRange[]> {
  return (await readCursorKeys()).map((key) => {
    const [from_date = "", to_date = ""] = key.slice(PREFIX.length).split("_");
    return { from_date, to_date };
  });
}

/** Call it inside a write. */
export const clearCalendarCursors = async (): Promise<void> => table().bulkDelete(await readCursorKeys());
