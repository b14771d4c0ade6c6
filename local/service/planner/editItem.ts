/** How "event/create" and "event/update" change an item and its occurrences. */
import { randomUUID } from "node:crypto";
import { isDeepStrictEqual } from "node:util";
import { Refusal } from "@local/service/http/Refusal";
import type { Call } from "@local/service/http/Route";
import { addHistory, type Details, type Item, type Line, type Watcher, watcherOf } from "./Item";
import { plannerOf, readyStatusOf } from "./Planner";
import { type Dates, furtherDates, readRule } from "./repeats";

/** An item as the request wants it. */
export type Edit = Pick<Item, "details" | "from" | "to" | "hasStart" | "rule" | "lines" | "watchers">;

/**
 * The literal types let `readDetails` assign a string to each of these fields without a cast.
 */
const TEXT_FIELDS = ["event_type", "name", "title", "content", "priority", "priority_level_id", "label"] as const;
const FILE_FIELDS = ["images", "attachment_files"] as const;

const NO_DETAILS: Details = {
  event_type: "TASK",
  name: "",
  title: "",
  content: "",
  priority: "",
  priority_level_id: "",
  label: "",
  links: [],
  images: [],
  attachment_files: [],
};

/**
 * Starts from a copy of the former details, or of the defaults for a new item, and replaces only
 * the fields that the request carries. A text field that is carried without a value is cleared,
 * whereas a field that is not carried keeps its former value.
 */
function readDetails({ body }: Call, former = NO_DETAILS): Details {
  const details = { ...former };
  for (const name of TEXT_FIELDS) if (body.carries(name)) details[name] = body.has(name) ? body.text(name) : "";
  for (const name of FILE_FIELDS.filter((each) => body.carries(each))) {
    const files = body.records(name);
    // A "blob:" URL works only in the browser session that made it, so nobody else could open the
    // file.
    if (files.some((file) => file.text("url").startsWith("blob:"))) throw new Refusal(400, "A file was not uploaded.");
    details[name] = files.map((file) => file.all());
  }
  if (body.carries("links")) details.links = body.texts("links");
  // Only a task keeps its priority and label. Turning a task into another type clears all three
  // fields, even if the request carries them.
  return details.event_type === "TASK" ? details : { ...details, priority: "", priority_level_id: "", label: "" };
}

/**
 * With only "to_date", both ends become that time and `hasStart` is false. With only "from_date",
 * both ends are equal too, but `hasStart` is true. With neither, an existing item keeps its dates
 * and a new one is refused.
 */
function readDates({ body }: Call, former?: Item): Pick<Edit, "from" | "to" | "hasStart"> {
  const hasStart = body.has("from_date");
  if (!hasStart && !body.has("to_date")) {
    if (!former) throw new Refusal(400, "An item needs a date.");
    return { from: former.from, to: former.to, hasStart: former.hasStart };
  }
  const to = body.time(body.has("to_date") ? "to_date" : "from_date");
  return { from: hasStart ? body.time("from_date") : to, to, hasStart };
}

/**
 * The line's status must come from the planner of the item's creator. The caller's planner serves
 * here because only the creator gets as far as creating or editing an item.
 */
const createLine = ({ state, me }: Call, title: string, originId?: string): Line => ({
  id: randomUUID(),
  title,
  statusId: readyStatusOf(state, me.id).id,
  originId,
});

/**
 * The request gives the whole list in its new order. A line with a known id keeps its status and
 * takes the new title, an unknown or missing id makes a new line, and a former line that is not
 * named drops out.
 */
function readLines(call: Call, former: Line[] = []): Line[] {
  if (!call.body.carries("check_list")) return former;
  return call.body.records("check_list").map((line) => {
    const known = former.find(({ id }) => id === line.all().id);
    return known ? { ...known, title: line.text("title") } : createLine(call, line.text("title"));
  });
}

/**
 * Duplicate ids count once. Somebody already invited keeps their entry and answer without another
 * friendship check, so an edit does not fail because a friendship has ended since. New entries
 * start as "PENDING".
 */
function readWatchers({ body, me }: Call, former?: Item): Watcher[] {
  if (!body.carries("watchers")) return former?.watchers ?? [];
  return [...new Set(body.texts("watchers"))].map((userId) => {
    const known = former && watcherOf(former, userId);
    if (!known && me.relations.get(userId) !== "FRIEND") throw new Refusal(400, "Only friends can be invited.");
    return known ?? { id: randomUUID(), userId, status: "PENDING" };
  });
}

/** Only reads and checks the request, so that a refusal leaves nothing half done. Missing fields come from `former`. */
export const readEdit = (call: Call, former?: Item): Edit => ({
  details: readDetails(call, former?.details),
  ...readDates(call, former),
  rule: former && (former.head || !call.body.has("repeat_type")) ? former.rule : readRule(call.body),
  lines: readLines(call, former?.lines),
  watchers: readWatchers(call, former),
});

/**
 * Stores the item but announces nothing: `updatedAt` stays 0 until `commitChange` stamps it. An
 * occurrence takes the times and creation date of its head, but the caller must put it into
 * `head.occurrences`.
 */
export function createItem(call: Call, edit: Edit, chatId: string, head?: Item): Item {
  const { state, me } = call;
  const item: Item = {
    ...edit,
    id: randomUUID(),
    creatorId: me.id,
    head,
    occurrences: [],
    statusId: readyStatusOf(state, me.id).id,
    timeData: head?.timeData ?? {},
    histories: [],
    chatId,
    createdAt: head?.createdAt ?? Date.now(),
    updatedAt: 0,
  };
  addHistory(call, item, { type: "CREATE_EVENT" });
  state.plannerItems.set(item.id, item);
  return item;
}

/**
 * Matches lines by `originId`, so an occurrence keeps its own line ids and statuses while titles
 * and order follow the head. If the head has lines a and b and the occurrence has only a copy of
 * a, that copy stays and b is added with the ready status.
 */
const followLines = (call: Call, head: Item, own: Line[] = []) =>
  head.lines.map(({ id, title }) => {
    const known = own.find(({ originId }) => originId === id);
    return known ? { ...known, title } : createLine(call, title, id);
  });

const plannedDates = ({ state, me }: Call, head: Edit): Dates[] =>
  furtherDates(head.rule, head, plannerOf(state, me.id).zone);

/**
 * Replaces all further occurrences with new ones, so their ids, statuses, finishing times,
 * histories and separate edits are lost. Call it only when the dates of the series require it.
 */
export function renewOccurrences(call: Call, head: Item) {
  for (const { id } of head.occurrences) call.state.plannerItems.delete(id);
  const { details, hasStart, rule } = head;
  head.occurrences = plannedDates(call, head).map((dates) => {
    // Each occurrence needs its own watcher objects, because an answer to an invitation changes
    // `status` in place.
    const own = { lines: followLines(call, head), watchers: structuredClone(head.watchers) };
    return createItem(call, { details, hasStart, rule, ...dates, ...own }, head.chatId, head);
  });
}

const hasMoved = (one: Dates, other: Dates) => one.from !== other.from || one.to !== other.to;

/**
 * The history entries compare the item with the edit, so they must be written before
 * `Object.assign` overwrites the old values.
 */
function editAlone(call: Call, item: Item, edit: Edit) {
  const [from_event_type, to_event_type] = [item.details.event_type, edit.details.event_type];
  if (from_event_type !== to_event_type) {
    addHistory(call, item, { type: "UPDATE_EVENT_TYPE", from_event_type, to_event_type });
  }
  if (hasMoved(item, edit)) addHistory(call, item, { type: "UPDATE_EVENT_DATETIME" });
  for (const { id, title } of item.lines.filter((line) => !edit.lines.some((kept) => kept.id === line.id))) {
    addHistory(call, item, { type: "DELETE_EVENT" }, { check_list_item: { id, title } });
  }
  Object.assign(item, edit);
}

/** Returns the changed items. Occurrences take over only those fields that this edit has changed in their head. */
export function editItem(call: Call, item: Item, edit: Edit): Item[] {
  // A shallow copy is enough, because `editAlone` replaces whole fields and does not alter the
  // objects in them.
  const former = { ...item };
  editAlone(call, item, edit);
  // Editing a further occurrence leaves the rest of its series alone.
  if (item.head) return [item];
  // Compares the resulting dates instead of the rules: a changed rule that yields the same dates
  // keeps the occurrences and what people have done with them.
  if (hasMoved(former, item) || !isDeepStrictEqual(plannedDates(call, former), plannedDates(call, item))) {
    renewOccurrences(call, item);
    return [item, ...item.occurrences];
  }

  // If only the head's content has changed, an occurrence that was given its own name keeps that
  // name and receives the new content.
  const changedDetails = Object.entries(item.details).filter(
    ([name, value]) => !isDeepStrictEqual(value, Reflect.get(former.details, name)),
  );
  const hasOtherLines = !isDeepStrictEqual(former.lines, item.lines);
  const hasOtherWatchers = !isDeepStrictEqual(former.watchers, item.watchers);
  for (const occurrence of item.occurrences) {
    // Spreading the occurrence first passes its own dates back in, so `editAlone` sees no move.
    // Changed watchers are copied from the head together with their answers, which replace those
    // given in the occurrence.
    editAlone(call, occurrence, {
      ...occurrence,
      details: { ...occurrence.details, ...Object.fromEntries(changedDetails) },
      rule: item.rule,
      lines: hasOtherLines ? followLines(call, item, occurrence.lines) : occurrence.lines,
      watchers: hasOtherWatchers ? structuredClone(item.watchers) : occurrence.watchers,
    });
  }
  return [item, ...item.occurrences];
}
