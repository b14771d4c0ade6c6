import type { ServiceState } from "@local/service/ServiceState";
import { type Item, isSeenBy, seriesOf, viewerIdsOf } from "./Item";
import { acceptedIdsOf, updateItemChat } from "./itemChat";
import { plannerOf } from "./Planner";
import { toChange, toDeletion } from "./records";

type Action = "CREATED" | "UPDATED" | "CHANGE_STATUS" | "REOPENED" | "DELETED";

/**
 * The frame of every change within a series. `act` makes it, refuses nothing, and answers the items that it has changed.
 * These get one new stamp. All who see the named item hear of it, and whoever has lost it hears that it is deleted.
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

    // Somebody who watches single occurrences learns nothing from their head.
    const concerned = items.filter((item) => hasLost(item) || (sees(item) && item.updatedAt === stamp));
    for (const item of concerned.includes(named) ? [named] : concerned) {
      const notice = sees(item)
        ? { action: `CALENDAR_EVENT_${action}`, data: toChange(state, item, userId) }
        : { action: "CALENDAR_EVENT_DELETED", data: toDeletion(item) };
      state.connections.push([userId], "CalendarEvent", notice);
    }
  }
}
