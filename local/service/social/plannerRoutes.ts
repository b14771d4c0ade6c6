import type { Routes } from "@local/service/http/Route";

const colors = [
  { color: "#D93B3B", background_color: "#FDECEC" },
  { color: "#C77700", background_color: "#FFF4E0" },
  { color: "#2B7A4B", background_color: "#E7F6EC" },
];

export const plannerRoutes: Routes = {
  "calendar/event-priority/list": () => ({
    colors,
    event_priorities: ["A", "B", "C"].map((name, position) => ({
      id: `priority-${name}`,
      name,
      position,
      ...colors[position],
    })),
  }),
};
