import { randomUUID } from "node:crypto";
import { Refusal } from "@local/service/http/Refusal";
import type { Call } from "@local/service/http/Route";
import type { ServiceState } from "@local/service/ServiceState";
import { toUser } from "@local/service/social/Person";
import { dayOf, toTimeText, type Zone } from "./days";
import { type Dates, type Rule, repeats } from "./repeats";

/** Fields that the service stores and returns without interpreting them. */
export interface Details {
  event_type: string;
  name: string;
  title: string;
  content: string;
  priority: string;
  priority_level_id: string;
  label: string;
  links: string[];
  images: unknown[];
  attachment_files: unknown[];
}

export interface Line {
  id: string;
  title: string;
  statusId: string;
  /** Only in a further occurrence: the id of the line in the series' first item that this one repeats. */
  originId?: string;
}

export interface Watcher {
  id: string;
  userId: string;
  status: "PENDING" | "ACCEPTED" | "REFUSED";
}

/** A to-do or a D-day as the service keeps it; `toItem` makes the record that one person sees. */
export interface Item extends Dates {
  id: string;
  creatorId: string;
  /** The series' first item; only in its further occurrences. */
  head?: Item;
  occurrences: Item[];
  details: Details;
  /** An item without a start has the same `from` and `to`. */
  hasStart: boolean;
  rule: Rule;
  statusId: string;
  finishedAt?: number;
  lines: Line[];
  watchers: Watcher[];
  timeData: Record<string, unknown>;
  histories: object[];
  chatId: string;
  createdAt: number;
  updatedAt: number;
}

/** Returns all items of the series, its head first. An item that does not repeat is a series of one. */
export const seriesOf = (item: Item): Item[] => [item.head ?? item, ...(item.head ?? item).occurrences];

export const watcherOf = (item: Item, userId: string): Watcher | undefined =>
  item.watchers.find((watcher) => watcher.userId === userId);

export const viewerIdsOf = (item: Item): string[] => [
  item.creatorId,
  ...item.watchers.filter(({ status }) => status !== "REFUSED").map(({ userId }) => userId),
];

export const isSeenBy = (item: Item, userId: string): boolean => viewerIdsOf(item).includes(userId);

export const itemsSeenBy = (state: ServiceState, userId: string): Item[] =>
  [...state.plannerItems.values()].filter((item) => isSeenBy(item, userId));

/** How many days the item was overdue at `time`. */
export function overdueDaysOf(item: Item, zone: Zone, time = Date.now()): number {
  if (item.details.event_type !== "TASK" || repeats(item.rule)) return 0;
  return Math.max(0, dayOf(Math.min(item.finishedAt ?? time, time), zone) - dayOf(Math.max(item.from, item.to), zone));
}

export function addHistory({ me }: Pick<Call, "me">, item: Item, data: object, more: object = {}) {
  item.histories.push({ id: randomUUID(), created_at: toTimeText(Date.now()), actor: toUser(me), data, ...more });
}

export const WHOLE_SERIES = "EVENT_AND_CHILDREN";

/** The item that a request names, as far as the caller may have it. */
export function namedItem({ state, body, me }: Call, id = body.text("event_id")): Item {
  const item = state.plannerItems.get(id);
  if (!item || !isSeenBy(item, me.id)) throw new Refusal(404, "This item does not exist.");
  if (body.has("action_target") && body.text("action_target") !== WHOLE_SERIES) {
    throw new Refusal(400, "A part of a series cannot be changed here.");
  }
  return item;
}

export function namedOwnItem(call: Call): Item {
  const item = namedItem(call);
  if (item.creatorId !== call.me.id) throw new Refusal(403, "Only its creator can change this item.");
  return item;
}
