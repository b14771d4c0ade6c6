/** Planner items as one person sees them on the wire. */
import type { ServiceState } from "@local/service/ServiceState";
import { findPerson, toUser } from "@local/service/social/Person";
import { toTimeText } from "./days";
import { type Item, isSeenBy, overdueDaysOf, WHOLE_SERIES } from "./Item";
import { plannerOf } from "./Planner";

/**
 * A link that cannot be parsed as a URL is shown with its own text as the title.
 */
const toLinkPreview = (url: string) => ({ url, title: URL.canParse(url) ? new URL(url).hostname : url });

const startOf = (item: Item) => (item.hasStart ? toTimeText(item.from) : null);

/**
 * The short form in which a series lists its occurrences. The check list is reduced to the ids of
 * its lines.
 */
const toReference = (occurrence: Item) => ({
  id: occurrence.id,
  from: startOf(occurrence),
  to: toTimeText(occurrence.to),
  check_list: occurrence.lines.map(({ id }) => id),
});

/**
 * The record depends on the viewer: overdue days follow the viewer's zone, children are limited to
 * occurrences the viewer may see, and only the creator gets can_edit. An occurrence has a
 * parent_id and no children field.
 */
export function toItem(state: ServiceState, item: Item, viewerId: string) {
  // Status ids belong to the creator's planner, so they must be looked up there even when a
  // watcher is looking.
  const { statuses } = plannerOf(state, item.creatorId);
  const statusOf = (statusId: string) => statuses.find(({ id }) => id === statusId);
  // Links are taken out so that the spread below does not send the raw list; they go out as
  // links_data instead.
  const { links, ...details } = item.details;
  return {
    id: item.id,
    parent_id: item.head?.id ?? null,
    creator: toUser(findPerson(state, item.creatorId)),
    ...details,
    links_data: links.map(toLinkPreview),
    from_date: startOf(item),
    to_date: toTimeText(item.to),
    have_start_date: item.hasStart,
    overdue_days: overdueDaysOf(item, plannerOf(state, viewerId).zone),
    ...item.rule,
    ...(!item.head && { children: item.occurrences.filter((each) => isSeenBy(each, viewerId)).map(toReference) }),
    status: statusOf(item.statusId),
    statuses,
    check_list: item.lines.map(({ id, title, statusId }) => ({ id, title, status: statusOf(statusId) })),
    watchers_data: {
      total: item.watchers.length,
      total_pending: item.watchers.filter(({ status }) => status === "PENDING").length,
      watchers: item.watchers.map(({ id, userId, status }) => ({
        id,
        status,
        user: toUser(findPerson(state, userId)),
      })),
    },
    time_data: item.timeData,
    histories: [...item.histories],
    group_chat_id: item.chatId,
    can_edit: item.creatorId === viewerId,
    created_at: toTimeText(item.createdAt),
    updated_at: toTimeText(item.updatedAt),
  };
}

export type ItemRecord = ReturnType<typeof toItem>;

export const toChange = (state: ServiceState, item: Item, viewerId: string) => ({
  ...toItem(state, item, viewerId),
  action_target: WHOLE_SERIES,
});

/**
 * An item with a head is one occurrence of a series. One without a head is reported as the whole
 * series, even if it does not repeat.
 */
export const toDeletion = (item: Item) => ({
  deleted_event_id: item.id,
  action_target: item.head ? "ONLY_THIS_EVENT" : WHOLE_SERIES,
});
