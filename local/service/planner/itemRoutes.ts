/*
 * Answers the requests that read or change planner items. A changing request first finds its item,
 * checks the caller's rights and reads the body, since it can still be refused at that stage. The
 * change itself then runs inside `commitChange`, which stamps the returned items, updates the chat
 * and pushes the news. The answer is built last, so that it shows the new state. Editing, deleting
 * and setting times are for the creator, while watchers can also set statuses and answer their
 * invitation.
 */
import { Refusal } from "@local/service/http/Refusal";
import type { Call, Routes } from "@local/service/http/Route";
import { commitChange } from "./commitChange";
import { createItem, editItem, readEdit, renewOccurrences } from "./editItem";
import { addHistory, itemsSeenBy, namedItem, namedOwnItem, seriesOf, type Watcher, watcherOf } from "./Item";
import { createItemChat } from "./itemChat";
import { plannerOf, readyStatusOf } from "./Planner";
import { toChange, toDeletion, toItem } from "./records";

/**
 * Translates the action in a request into the stored status. Other actions find nothing here and
 * are refused.
 */
const WATCHER_STATUSES = new Map<string, Watcher["status"]>([
  ["ACCEPT", "ACCEPTED"],
  ["REFUSE", "REFUSED"],
]);

/** Sets the status of the named item only, or of one line of its check list when that line's id is given. */
function setStatus(call: Call, action: "CHANGE_STATUS" | "REOPENED") {
  const { state, body, me } = call;
  const id = body.text("event_id");
  // "event_id" may name an item or a check list line, and an item takes precedence. If neither is
  // found, `owner?.id` is undefined, so `namedItem` falls back to the id in the request and
  // refuses it.
  const owner = state.plannerItems.has(id)
    ? undefined
    : itemsSeenBy(state, me.id).find(({ lines }) => lines.some((each) => each.id === id));
  const item = namedItem(call, owner?.id);
  if (watcherOf(item, me.id)?.status === "PENDING") throw new Refusal(403, "Accept the invitation first.");

  // An item's status ids belong to its creator's planner, so a watcher chooses among the creator's
  // statuses and not their own.
  const { statuses } = plannerOf(state, item.creatorId);
  const statusId = action === "REOPENED" ? readyStatusOf(state, item.creatorId).id : body.text("status_id");
  const to_status = statuses.find((status) => status.id === statusId);
  if (!to_status) throw new Refusal(400, "This item does not offer that status.");

  commitChange(state, item, action, () => {
    const line = item.lines.find((each) => each.id === id);
    // Must be read before `statusId` is overwritten below, or the history would show the new
    // status twice.
    const from_status = statuses.find((status) => status.id === (line ?? item).statusId);
    const type = action === "REOPENED" ? "REOPEN" : action;
    addHistory(call, item, { type }, { from_status, to_status, check_list_item: line && { id, title: line.title } });
    (line ?? item).statusId = statusId;
    // A line's status does not finish or reopen its item. Going from one "DONE" status to another
    // keeps the first finishing time, and any other status clears it, so that the item can count
    // as overdue again.
    if (!line) item.finishedAt = to_status.type === "DONE" ? (item.finishedAt ?? Date.now()) : undefined;
    return [item];
  });
  return { event: toChange(state, item, me.id) };
}

export const itemRoutes: Routes = {
  "calendar/event/detail"(call) {
    const item = namedItem(call);
    const { priorities } = plannerOf(call.state, item.creatorId);
    // Matches by level, not by id. An item without a priority, such as one that is not a task,
    // gets null.
    const priority_level = priorities.find(({ level }) => level === item.details.priority) ?? null;
    return { ...toItem(call.state, item, call.me.id), priority_level };
  },

  "calendar/event/create"(call) {
    const { state, me } = call;
    const edit = readEdit(call);
    // The chat comes first because the item and all its occurrences store its id.
    const item = createItem(call, edit, createItemChat(state, me.id).id);
    commitChange(state, item, "CREATED", () => {
      // The occurrences are made inside the change, so that they get the same time stamp as their
      // head.
      renewOccurrences(call, item);
      return seriesOf(item);
    });
    return toChange(state, item, me.id);
  },

  "calendar/event/update"(call) {
    const item = namedOwnItem(call);
    const edit = readEdit(call, item);
    commitChange(call.state, item, "UPDATED", () => editItem(call, item, edit));
    return { event: toChange(call.state, item, call.me.id) };
  },

  "calendar/event/change-status": (call) => setStatus(call, "CHANGE_STATUS"),

  "calendar/event/reopen": (call) => setStatus(call, "REOPENED"),

  "calendar/event/delete"(call) {
    const item = namedOwnItem(call);
    commitChange(call.state, item, "DELETED", () => {
      // Deleting a head deletes the whole series. A further occurrence has no occurrences of its
      // own, so only it goes, and it must also leave its head's list. No item is returned for
      // stamping: `commitChange` notices the loss because the id is gone from `plannerItems`.
      for (const { id } of [item, ...item.occurrences]) call.state.plannerItems.delete(id);
      if (item.head) item.head.occurrences = item.head.occurrences.filter((each) => each !== item);
      return [];
    });
    return toDeletion(item);
  },

  "calendar/event-time/update"(call) {
    const { state, body, me } = call;
    const item = namedOwnItem(call);
    const timeData = {
      times: body.records("times").map((time) => ({ start_time: time.text("start_time") })),
      is_alarm: body.flag("is_alarm"),
      is_delay: body.flag("is_delay"),
      reminder_alarm_type: body.has("reminder_alarm_type") ? body.text("reminder_alarm_type") : "NONE",
    };
    // Setting times on a head covers the whole series, and on a further occurrence only that one.
    commitChange(state, item, "UPDATED", () =>
      [item, ...item.occurrences].map((each) => {
        addHistory(call, each, { type: "UPDATE_EVENT_DATETIME" });
        return Object.assign(each, { timeData });
      }),
    );
    return toChange(state, item, me.id);
  },

  "calendar/event-watcher/action"(call) {
    const { state, body, me } = call;
    const item = namedItem(call);
    const status = WATCHER_STATUSES.get(body.text("action"));
    if (!status) throw new Refusal(400, "An invitation is accepted or refused.");
    if (!watcherOf(item, me.id)) throw new Refusal(400, "You have not been invited to this item.");
    // One answer counts for every item of the series in which the caller is a watcher, whichever
    // item the request names. The change is therefore announced under the head, and only the items
    // with an entry for the caller are stamped.
    commitChange(state, item.head ?? item, "UPDATED", () =>
      seriesOf(item).filter((each) => {
        const watcher = watcherOf(each, me.id);
        if (watcher) watcher.status = status;
        return watcher;
      }),
    );
    return toChange(state, item, me.id);
  },

  "calendar/event/suggestion"({ state, body, me }) {
    const wanted = body.text("title").toLowerCase();
    // Searches heads only, so a repeating item is suggested once. The line break keeps a match
    // from running from the name into the title.
    return itemsSeenBy(state, me.id)
      .filter(({ head, details }) => !head && `${details.name}\n${details.title}`.toLowerCase().includes(wanted))
      .map((item) => toItem(state, item, me.id));
  },
};
