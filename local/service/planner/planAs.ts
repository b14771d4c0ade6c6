import { Fields } from "@local/service/http/Fields";
import type { ServiceState } from "@local/service/ServiceState";
import { findPerson } from "@local/service/social/Person";
import { toTimeText } from "./days";
import type { listByDate } from "./listByDate";
import { plannerRoutes } from "./plannerRoutes";
import type { ItemRecord } from "./records";

type Body = Record<string, unknown>;

/** The dates of whole days on this machine, counted from today, as the editor sends them. */
export const daysFromToday = (first: number, last = first) => {
  const midnight = (days: number) => new Date().setHours(24 * days, 0, 0, 0);
  return { from_date: toTimeText(midnight(first)), to_date: toTimeText(midnight(last + 1) - 1) };
};

/** Acts as the person on another device, for the sample data and for tests. A refusal is thrown. */
export function planAs(state: ServiceState, userId: string) {
  function post<Answer>(operation: string, body: Body): Answer {
    const route = plannerRoutes[`calendar/${operation}`];
    if (!route) throw new Error(`The planner has no operation ${operation}.`);
    return structuredClone(route({ state, body: new Fields(body), me: findPerson(state, userId) })) as Answer;
  }
  const change = (operation: string, body: Body) => post<{ event: ItemRecord }>(operation, body).event;
  const detail = (id: string) => post<ItemRecord>("event/detail", { event_id: id });

  return {
    /** Calls any operation under "calendar/". */
    post,
    detail,
    /** Creates a to-do for today, unless `fields` say otherwise. */
    create: (name: string, fields: Body = {}) =>
      post<ItemRecord>("event/create", { event_type: "TASK", name, priority: "A", ...daysFromToday(0), ...fields }),
    /** Only changes the given `fields`. */
    update: (id: string, fields: Body) => change("event/update", { event_id: id, ...fields }),
    /** `status` is a type or a name. With `lineId`, sets the status of that line of the item's check list. */
    setStatus(id: string, status: string, lineId = id) {
      const found = detail(id).statuses.find(({ type, name }) => type === status || name === status);
      return change("event/change-status", { event_id: lineId, status_id: found?.id });
    },
    setTimes: (id: string, fields: Body) => post<ItemRecord>("event-time/update", { event_id: id, ...fields }),
    answer: (id: string, action: "ACCEPT" | "REFUSE") =>
      post<ItemRecord>("event-watcher/action", { event_id: id, action }),
    delete: (id: string) => void post("event/delete", { event_id: id }),
    /** Days are "YYYY-MM-DD". */
    list: (from_date: string, to_date: string, updated_at?: string) =>
      post<ReturnType<typeof listByDate>>("event/list-by-date-v2", { from_date, to_date, updated_at }),
  };
}
