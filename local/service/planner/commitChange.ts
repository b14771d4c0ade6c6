import type { ServiceState } from "@local/service/ServiceState";
import { type Item, isSeenBy, seriesOf, viewerIdsOf } from "./Item";
import { acceptedIdsOf, updateItemChat } from "./itemChat";
import { plannerOf } from "./Planner";
import { toChange, toDeletion } from "./records";

type Action = "CREATED" | "UPDATED" | "CHANGE_STATUS" | "REOPENED" | "DELETED";

/**
 * Runs and announces a change within a series. `act` makes the change and returns the items that it has changed; it
 * must not refuse any more. The changed items get one new time stamp. Everybody who sees the named item gets a push,
 * and whoever no longer sees it is told that it was deleted.
 */
export function commitChange(state: ServiceState, named: Item, action: Action, act: () => Item[]) {
  const head = named.head ?? named;
  const formerViewers = new Map(seriesOf(head).map((item) => [item, viewerIdsOf(item)]));
  const formerMemberIds = acceptedIdsOf(head);
  const changed = act();
  const stamp = state.stamp();
  for (const item of changed) item.updatedAt = stamp;
  updateItemChat(state, head, formerMemberIds);

  const items = [...new Set([...formerViewers.keys(), ...seriesOf(head)])];
  for (const userId of new Set([...[...formerViewers.values()].flat(), ...items.flatMap(viewerIdsOf)])) {
    const sees = (item: Item) => state.plannerItems.has(item.id) && isSeenBy(item, userId);
    const hasLost = (item: Item) => formerViewers.get(item)?.includes(userId) && !sees(item);
    const { losses } = plannerOf(state, userId);
    for (const item of items) {
      if (hasLost(item)) losses.set(item.id, stamp);
      else if (sees(item)) losses.delete(item.id);
    }

    // Somebody who does not see the named item, but other occurrences of the series, is told about each of those.
    const concerned = items.filter((item) => hasLost(item) || (sees(item) && item.updatedAt === stamp));
    for (const item of concerned.includes(named) ? [named] : concerned) {
      const notice = sees(item)
        ? { action: `CALENDAR_EVENT_${action}`, data: toChange(state, item, userId) }
        : { action: "CALENDAR_EVENT_DELETED", data: toDeletion(item) };
      state.connections.push([userId], "CalendarEvent", notice);
    }
  }
}
