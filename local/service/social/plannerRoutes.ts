/*
 * Answers with a fixed table of priority levels. The colors go out twice, as a bare list and
 * joined to their level, for example `priority-S` with level S, both in the order of the table.
 */
import type { Routes } from "@local/service/http/Route";

const COLORS_BY_LEVEL = {
  S: { color: "#D93B3B", background_color: "#FDECEC" },
  A: { color: "#C77700", background_color: "#FFF4E0" },
  B: { color: "#2B7A4B", background_color: "#E7F6EC" },
  C: { color: "#2F6BC4", background_color: "#E8F0FC" },
  D: { color: "#7550B8", background_color: "#F1EBFB" },
  E: { color: "#62676F", background_color: "#F0F1F3" },
};

export const plannerRoutes: Routes = {
  "calendar/event-priority/list": () => ({
    colors: Object.values(COLORS_BY_LEVEL),
    event_priorities: Object.entries(COLORS_BY_LEVEL).map(([level, colors]) => ({
      id: `priority-${level}`,
      level,
      ...colors,
    })),
  }),
};
