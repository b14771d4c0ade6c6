/*
 * Joins the planner's handlers into one route table and wraps each of them. The wrapper stores the
 * caller's UTC offset as their planner's zone before the handler runs; a call without an offset
 * keeps the zone stored earlier.
 */
import type { Call, Routes } from "@local/service/http/Route";
import { toZone } from "./days";
import { itemRoutes } from "./itemRoutes";
import { listByDate } from "./listByDate";
import { plannerOf } from "./Planner";
import { settingRoutes } from "./settingRoutes";
import { statusRoutes } from "./statusRoutes";

const ROUTES: Routes = {
  "calendar/event/list-by-date-v2": listByDate,
  ...itemRoutes,
  ...statusRoutes,
  ...settingRoutes,
};

const inCallersZone = (route: Routes[string]) => (call: Call) => {
  if (call.utcOffset !== undefined) plannerOf(call.state, call.me.id).zone = toZone(call.utcOffset);
  return route(call);
};

export const plannerRoutes: Routes = Object.fromEntries(
  Object.entries(ROUTES).map(([path, route]) => [path, inCallersZone(route)]),
);
