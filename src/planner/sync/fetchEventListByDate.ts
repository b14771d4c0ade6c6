import { database } from "@/database/database";
import { logFailure } from "@/foundation/logFailure";
import { isMyUid } from "@/foundation/storage/session";
import { showErrorToast } from "@/kit/feedback/toasts";
import { clearCalendarCursors, getCalendarCursor } from "@/planner/dayIndex/calendarCursor";
import { CalendarService, type DayRange, type RangeAnswer } from "@/services/api/CalendarService";
import { getErrorMessage } from "@/services/http/ApiError";
import { PLANNER_TABLES, toItemRow } from "./changeRows";
import { expectStatuses } from "./fetchEventStatusList";
import { guardPlannerAnswer, outdateRangesBefore } from "./PlannerChanges";
import { answersStored, recordsOf, syncEventListByDateToDB } from "./syncEventListByDateToDB";

/** Resolves when the range is stored. */
export async function loadRange(range: DayRange, onAnswer?: (answer: RangeAnswer) => void): Promise<void> {
  const { from_date, to_date } = range;
  // Otherwise the cursor would be missing, and the whole range would be sent a second time.
  await answersStored();
  const isStored = await guardPlannerAnswer(async (changes) => {
    const storeStatuses = expectStatuses();
    const cursor = await getCalendarCursor(from_date, to_date);
    const answer = await CalendarService.getEventListByDate({ from_date, to_date, updated_at: cursor });
    onAnswer?.(answer);

    const ownItem = recordsOf(answer).find(({ creator, statuses }) => isMyUid(creator?.id) && statuses?.length);
    const statuses = ownItem ? toItemRow({ id: ownItem.id, statuses: ownItem.statuses }).statuses : [];
    if (statuses.length > 0) storeStatuses(statuses);
    return syncEventListByDateToDB(answer, range, !cursor, changes);
  });
  if (!isStored) await loadRange(range);
}

/** Resolves with the service's answer, before its rows are stored. After a failure, shows it and returns null. */
export const fetchEventListByDate = (range: DayRange): Promise<RangeAnswer | null> =>
  new Promise((resolve) => {
    loadRange(range, resolve).catch((error) => {
      logFailure("getEventListByDate", error, range.from_date);
      showErrorToast(getErrorMessage(error));
      resolve(null);
    });
  });

/**
 * Call it when the holiday settings have changed: a fetch with a cursor would not return all days with other holidays.
 */
export const forgetFetchedRanges = (): Promise<void> =>
  database.write(PLANNER_TABLES, async () => {
    await clearCalendarCursors();
    outdateRangesBefore(Number.POSITIVE_INFINITY);
  });
