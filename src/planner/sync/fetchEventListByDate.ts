import { database } from "@/database/database";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { isMyUid } from "@/foundation/storage/session";
import { clearCalendarCursors, getCalendarCursor } from "@/planner/dayIndex/calendarCursor";
import { CalendarService, type DayRange } from "@/services/api/CalendarService";
import { assertSameSession } from "@/services/http/sendRequest";
import { PLANNER_TABLES, toItemRow } from "./changeRows";
import { expectStatuses } from "./fetchEventStatusList";
import { guardPlannerAnswer, outdateRangesBefore } from "./PlannerChanges";
import { answersStored, recordsOf, syncEventListByDateToDB } from "./syncEventListByDateToDB";

/** Fetches what has changed in the range since its last fetch. Resolves when that is stored. */
export async function fetchEventListByDate(range: DayRange): Promise<void> {
  const { from_date, to_date } = range;
  const session = getSessionNumber();
  // Otherwise the cursor would be missing, and the whole range would be sent a second time.
  await answersStored();
  const isStored = await guardPlannerAnswer(async (changes) => {
    const storeStatuses = expectStatuses();
    const cursor = await getCalendarCursor(from_date, to_date);
    assertSameSession(session);
    const answer = await CalendarService.getEventListByDate({ from_date, to_date, updated_at: cursor });

    const ownItem = recordsOf(answer).find(({ creator, statuses }) => isMyUid(creator?.id) && statuses?.length);
    const statuses = ownItem ? toItemRow({ id: ownItem.id, statuses: ownItem.statuses }).statuses : [];
    if (statuses.length > 0) storeStatuses(statuses);
    return syncEventListByDateToDB(answer, range, !cursor, changes);
  });
  if (!isStored) await fetchEventListByDate(range);
}

/**
 * Call it when the holiday settings have changed: a fetch with a cursor would not return all days with other holidays.
 */
export const forgetFetchedRanges = (): Promise<void> =>
  database.write(PLANNER_TABLES, async () => {
    await clearCalendarCursors();
    outdateRangesBefore(Number.POSITIVE_INFINITY);
  });
