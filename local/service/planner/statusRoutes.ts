/*
 * Lets a person read and change the statuses that their items and check-list lines can have.
 * Update, delete and save each build a complete new list and hand it to replaceStatuses, which
 * guards the READY and DONE statuses, numbers the positions and moves items off statuses that are
 * gone. Position must equal the index in the list, because update and delete use it as one.
 */
import { randomUUID } from "node:crypto";
import type { Fields } from "@local/service/http/Fields";
import { Refusal } from "@local/service/http/Refusal";
import type { Call, Routes } from "@local/service/http/Route";
import { commitChange } from "./commitChange";
import { plannerOf, readyStatusOf, type Status } from "./Planner";

const MOST_STATUSES = 5;

const isFixed = ({ type }: Status) => type === "READY" || type === "DONE";
const fixedRefusal = () => new Refusal(400, "The first and the last status cannot be changed or deleted.");

/**
 * Searches the caller's list alone, so the id of another person's status is refused like an
 * unknown one.
 */
function ownStatus({ state, me }: Call, statusId: string): Status {
  const status = plannerOf(state, me.id).statuses.find(({ id }) => id === statusId);
  if (!status) throw new Refusal(400, "This is not one of your statuses.");
  return status;
}

function readStatus(fields: Fields, former?: Status): Status {
  const text = (name: string) => (fields.has(name) ? fields.text(name) : "");
  const looks = { name: text("name"), character: text("character"), color: text("color") };
  if (looks.name.trim() === "") throw new Refusal(400, "A status needs a name.");
  // Saving the whole list sends the fixed statuses along, so they are accepted as long as name,
  // character and colour are unchanged. A field left out counts as an empty text in this
  // comparison.
  if (former && isFixed(former) && Object.entries(looks).some(([name, value]) => Reflect.get(former, name) !== value)) {
    throw fixedRefusal();
  }
  // The spread order decides: a former status keeps its id, type and position and takes the new
  // looks. A new one gets a fresh id, and its position 0 lasts until replaceStatuses numbers the
  // list.
  return { id: randomUUID(), position: 0, ...former, ...looks };
}

/** Items and check-list lines whose status was deleted become READY. */
function replaceStatuses({ state, me }: Call, statuses: Status[]): Status[] {
  const planner = plannerOf(state, me.id);
  const isKept = (statusId: string) => statuses.some(({ id }) => id === statusId);
  // Checked before anything is stored, so a refusal leaves the statuses and the items as they
  // were.
  if (planner.statuses.some((status) => isFixed(status) && !isKept(status.id))) throw fixedRefusal();
  planner.statuses = statuses.map((status, position) => ({ ...status, position }));

  for (const item of state.plannerItems.values()) {
    // Items refer to their creator's statuses, so other people's items are passed over even if the
    // caller watches them.
    const stranded = item.creatorId === me.id ? [item, ...item.lines].filter(({ statusId }) => !isKept(statusId)) : [];
    if (stranded.length === 0) continue;
    // Each affected item is committed once, however many of its lines change with it.
    commitChange(state, item, "UPDATED", () => {
      for (const each of stranded) each.statusId = readyStatusOf(state, me.id).id;
      return [item];
    });
  }
  return planner.statuses;
}

const ownStatuses = ({ state, me }: Call) => plannerOf(state, me.id).statuses;

export const statusRoutes: Routes = {
  "calendar/event-status/list": ({ state, body }) => ({ statuses: plannerOf(state, body.text("user_id")).statuses }),

  "calendar/event-status/update"(call) {
    const former = ownStatus(call, call.body.text("status_id"));
    if (isFixed(former)) throw fixedRefusal();
    const status = readStatus(call.body, former);
    replaceStatuses(call, ownStatuses(call).with(former.position, status));
    return status;
  },

  "calendar/event-status/delete"(call) {
    const { position } = ownStatus(call, call.body.text("status_id"));
    replaceStatuses(call, ownStatuses(call).toSpliced(position, 1));
  },

  "calendar/event-status/save-statuses"(call) {
    const statuses = call.body
      .records("statuses")
      .map((fields) => readStatus(fields, fields.has("id") ? ownStatus(call, fields.text("id")) : undefined));
    // A status missing from the request is deleted by the call below, so the limit has to be
    // checked first.
    if (statuses.length > MOST_STATUSES) throw new Refusal(400, `There can be ${MOST_STATUSES} statuses at most.`);
    return { statuses: replaceStatuses(call, statuses) };
  },
};
