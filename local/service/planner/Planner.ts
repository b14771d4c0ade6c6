/** What the service keeps of one person's planner besides the items. */
import { randomUUID } from "node:crypto";
import type { ServiceState } from "@local/service/ServiceState";
import { findPerson } from "@local/service/social/Person";
import type { Zone } from "./days";
import { holidayCodeOf } from "./holidays";

/**
 * Items refer to a status by its `id`, while the code decides by `type`: `readyStatusOf` looks for
 * "READY", and an item counts as finished once it gets a status of type "DONE". A status without a
 * type has neither effect.
 */
export interface Status {
  id: string;
  name: string;
  character: string;
  color: string;
  position: number;
  type?: "READY" | "IN_PROGRESS" | "DONE";
}

export interface Planner {
  /** The time zone of the person's latest request. The days in pushed records are computed with it too. */
  zone: Zone;
  statuses: Status[];
  priorities: { id: string; level: string; color: string; background_color: string }[];
  setting: {
    id: string;
    is_show_holidays: boolean;
    holidays_of_countries: Record<string, unknown>;
    is_show_current_location_weather: boolean;
  };
  /** By item id: when the person lost access to the item. */
  losses: Map<string, number>;
}

/**
 * The order of the keys is the rank of the levels, S first. The day lists sort by it, and
 * `plannerOf` builds each person's priorities from it, with ids such as "priority-S".
 */
export const COLORS_BY_LEVEL = {
  S: { color: "#D20100", background_color: "#F9D5D4" },
  A: { color: "#FB8500", background_color: "#FEE7CC" },
  B: { color: "#AA47BE", background_color: "#EED9F2" },
  C: { color: "#00447E", background_color: "#ABC2D0" },
  D: { color: "#0095FF", background_color: "#CEEBFE" },
  E: { color: "#00A379", background_color: "#CCEBE3" },
};

/**
 * The index of each entry becomes its `position`, so "Ready" gets 0 and "Done" gets 2.
 */
const FIRST_STATUSES = [
  { type: "READY", name: "Ready", character: "R", color: "#0095FF" },
  { type: "IN_PROGRESS", name: "In progress", character: "P", color: "#FB8500" },
  { type: "DONE", name: "Done", character: "D", color: "#00A379" },
] as const;

/**
 * The first call for a person makes the planner with its defaults and stores it, so even a lookup
 * can write to the state. Later calls return the same object. This keeps the random status ids
 * stable, which the `statusId` of items depends on, and lets callers change `losses` in place.
 */
export function plannerOf(state: ServiceState, userId: string): Planner {
  const planner = state.planners.get(userId) ?? {
    zone: "local",
    statuses: FIRST_STATUSES.map((status, position) => ({ id: randomUUID(), position, ...status })),
    priorities: Object.entries(COLORS_BY_LEVEL).map(([level, colors]) => ({
      id: `priority-${level}`,
      level,
      ...colors,
    })),
    setting: {
      id: randomUUID(),
      is_show_holidays: true,
      holidays_of_countries: { [holidayCodeOf(findPerson(state, userId).country)]: true },
      is_show_current_location_weather: false,
    },
    losses: new Map(),
  };
  state.planners.set(userId, planner);
  return planner;
}

export function readyStatusOf(state: ServiceState, userId: string): Status {
  const ready = plannerOf(state, userId).statuses.find(({ type }) => type === "READY");
  if (!ready) throw new Error("Nobody can delete their first status.");
  return ready;
}
