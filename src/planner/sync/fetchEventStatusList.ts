import type { TaskStatus } from "@/database/records/PlannerItem";
import { attempt } from "@/foundation/attempt";
import { delay } from "@/foundation/delay";
import { isMyUid } from "@/foundation/storage/session";
import { statusAnswers, storeFetchedStatuses } from "@/planner/useCagendarStore";
import { CalendarService } from "@/services/api/CalendarService";

/** In milliseconds. The modal that requests the list finishes its opening before its rows change. */
const STORE_DELAY = 200;

/** Call it before the request. The returned function stores the list, unless the user has saved another one since. */
export function expectStatuses(): (statuses: readonly TaskStatus[]) => void {
  const read = statusAnswers.beginRead();
  return (statuses) => read.isLatest() && storeFetchedStatuses(statuses);
}

/** Stores only the user's own statuses, because those of other people come with their items. Never rejects. */
export async function fetchEventStatusList(userId: string): Promise<void> {
  if (!isMyUid(userId)) return;
  await attempt("getEventStatusList", async () => {
    const store = expectStatuses();
    const { statuses } = await CalendarService.getEventStatusList({ user_id: userId });
    await delay(STORE_DELAY);
    if (Array.isArray(statuses)) store(statuses);
  });
}
