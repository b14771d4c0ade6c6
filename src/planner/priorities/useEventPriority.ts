import { useMemo } from "react";
import { EventPriority, type PriorityLevel } from "@/database/records/PlannerItem";
import type { Translate } from "@/locales/translator";
import { selectEventPriorities, useCagendarStore } from "@/planner/useCagendarStore";

export interface PriorityLook {
  /** The id and the next field are missing if the user's list does not have the level. */
  id?: string;
  priority?: EventPriority;
  description: string;
  color: string;
  backgroundColor: string;
}

const DEFAULT_COLORS: Record<EventPriority, [color: string, background: string]> = {
  S: ["#D20100", "#F9D5D4"],
  A: ["#FB8500", "#FEE7CC"],
  B: ["#AA47BE", "#EED9F2"],
  C: ["#00447E", "#ABC2D0"],
  D: ["#0095FF", "#CEEBFE"],
  E: ["#00A379", "#CCEBE3"],
};

function lookOf(levels: readonly PriorityLevel[], letter: string | null | undefined, t: Translate) {
  const level = Object.values(EventPriority).find((each) => each === letter);
  if (!level) return null;
  const [color, background] = DEFAULT_COLORS[level];
  const stored = levels.find((each) => each.level === level);
  return {
    id: stored?.id,
    priority: stored?.level,
    description: t(`title_cagendar_event_priority_${level}_description`),
    color: stored?.color || color,
    backgroundColor: stored?.background_color || background,
  };
}

/** Returns the user's colours for a priority, or else the default ones; null for an unknown priority, as for D-days. */
export function useEventPriority() {
  const levels = useCagendarStore(selectEventPriorities);
  return useMemo(
    () => ({
      getEventPriority: (level: string | null | undefined, t: Translate): PriorityLook | null =>
        lookOf(levels, level, t),
    }),
    [levels],
  );
}
