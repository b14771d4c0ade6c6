/*
 * Sorts pushed calendar notices into deletions and changes, and applies each in a database write.
 */
import { database } from "@/database/database";
import { CalendarEventAction } from "@/services/socket/SocketEventActions";
import type { SocketEventName } from "@/services/socket/SocketEventName";
import type { SocketEventPayloads } from "@/services/socket/SocketEventPayloads";
import { applyChange } from "./applyChange";
import { applyDeletion } from "./applyDeletion";
import { hasId } from "./changeRows";
import { guardPlannerAnswer, type PlannerChanges } from "./PlannerChanges";

export type CalendarNotice = SocketEventPayloads[SocketEventName.CALENDAR_EVENT];

/** Pushes are stored in the order of the calls, and only in the session in which they came. */
export async function handleCalendarEvent({ action, data }: CalendarNotice, sessionNumber: number): Promise<void> {
  // The guard begins before the write has its turn, so changes stored during the wait are recorded
  // and can revise this push. `true` marks it as a push, which other pushes do not inform.
  const store = (apply: (changes: PlannerChanges) => Promise<void>) =>
    guardPlannerAnswer((changes) => database.writeAfterUser(() => apply(changes), sessionNumber), true);

  // `Object.hasOwn` also turns down inherited names such as "toString".
  if (!data || !action || !Object.hasOwn(CalendarEventAction, action)) return;
  if (action === CalendarEventAction.CALENDAR_EVENT_DELETED) await store((changes) => applyDeletion(data, changes));
  else if (hasId(data)) await store((changes) => applyChange(data, changes));
}
