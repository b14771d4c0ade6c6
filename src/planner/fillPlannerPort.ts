import type { TaskStatus as StatusColumn } from "@/database/records/PlannerItem";
import { isTaskType } from "@/database/records/plannerTitles";
import { useTranslator } from "@/locales/translator";
import { plannerPort } from "@/pickers/pickerPorts";
import { useDayEntry } from "./dayIndex/useDayIndexEntries";
import { usePlannerItem } from "./items/useTasksByIds";
import { useEventPriority } from "./priorities/useEventPriority";
import { fetchEventStatusList } from "./sync/fetchEventStatusList";
import { selectStatuses, useCagendarStore } from "./useCagendarStore";

declare module "@/pickers/pickerPorts" {
  interface TaskStatus extends StatusColumn {}
}

function useTaskColor(itemId: string): string | undefined {
  const { t } = useTranslator();
  const { getEventPriority } = useEventPriority();
  const item = usePlannerItem(itemId);
  return item && isTaskType(item.event_type) ? getEventPriority(item.priority, t)?.color : undefined;
}

const useStatuses = () => useCagendarStore(selectStatuses);

/** Each module that draws a picker of the planner calls it as it loads, which keeps all this out of the start code. */
export const fillPlannerPort = (): void =>
  plannerPort.fill({ useDayIndex: useDayEntry, useTaskColor, useStatuses, fetchEventStatusList });
