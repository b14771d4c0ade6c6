/*
 * Serves the colours and display settings of the caller's planner. Changes are written straight to
 * that planner, which the other planner routes read as well, and a field or priority that the
 * request leaves out keeps its value.
 */
import type { Routes } from "@local/service/http/Route";
import { HOLIDAY_SETS } from "./holidays";
import { COLORS_BY_LEVEL, plannerOf } from "./Planner";

const COLORS_ON_OFFER = [
  ...Object.values(COLORS_BY_LEVEL),
  { color: "#C2397E", background_color: "#FCE9F3" },
  { color: "#12808C", background_color: "#E1F5F7" },
];

export const settingRoutes: Routes = {
  "calendar/event-priority/list": ({ state, me }) => ({
    colors: COLORS_ON_OFFER,
    event_priorities: plannerOf(state, me.id).priorities,
  }),

  "calendar/event-priority/save-priorities"({ state, body, me }) {
    const planner = plannerOf(state, me.id);
    const saved = body.records("priorities");
    // Going through the stored priorities, not the sent ones, keeps their number and order. An
    // unknown id is ignored, and only the two colours can change.
    planner.priorities = planner.priorities.map((priority) => {
      const fields = saved.find((each) => each.text("id") === priority.id);
      if (!fields) return priority;
      return { ...priority, color: fields.text("color"), background_color: fields.text("background_color") };
    });
    return { event_priorities: planner.priorities };
  },

  /** A request without fields only reads the settings. */
  "account/cagendar/setting"({ state, body, me }) {
    // This is the planner's own object, so the assignments below are the saving. The answer is a
    // copy with two more fields.
    const { setting } = plannerOf(state, me.id);
    if (body.has("holidays_of_countries")) setting.holidays_of_countries = body.record("holidays_of_countries");
    for (const name of ["is_show_holidays", "is_show_current_location_weather"] as const) {
      if (body.has(name)) setting[name] = body.flag(name);
    }
    return { ...setting, holiday_country_codes: HOLIDAY_SETS, google_linked_accounts: [] };
  },

  /** Does nothing: there is no other calendar to link. Tests find the request among the recorded ones. */
  "calendar/sync-google": () => true,
};
