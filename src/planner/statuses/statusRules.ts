import { type TaskStatus, TaskStatusType } from "@/database/records/PlannerItem";
import { type TextKey, translator } from "@/locales/translator";

export const MOST_STATUSES = 5;

export const NEW_STATUS_COLOR = "#FB8500";

export const STATUS_PALETTE = ["#D20100", "#FB8500", "#945E22", "#666666", "#7AB342", "#60C5BD", "#00447E", "#AA47BE"];

/** Whether it is the first or the last status of the list, which cannot be changed or deleted. */
export const isFixedStatus = ({ type }: TaskStatus): boolean =>
  type === TaskStatusType.READY || type === TaskStatusType.DONE;

export const isNamed = ({ name }: TaskStatus): boolean => Boolean(name?.trim());

export const sortStatuses = (statuses: readonly TaskStatus[]): TaskStatus[] =>
  statuses.toSorted((first, second) => first.position - second.position);

const TYPE_LABELS: Record<TaskStatusType, TextKey> = {
  [TaskStatusType.READY]: "title_task_status_ready",
  [TaskStatusType.IN_PROGRESS]: "title_task_status_in_progress",
  [TaskStatusType.READY_FOR_TEST]: "title_task_status_ready_for_test",
  [TaskStatusType.DONE]: "title_task_status_done",
};

/** Statuses that the user created have no type, so their name is shown. */
export const getStatusLabel = ({ type, name }: TaskStatus): string =>
  type ? translator.t(TYPE_LABELS[type]) : (name ?? "");

export const getShortTitle = ({ character, name }: TaskStatus): string =>
  character || [...(name ?? "")].slice(0, 2).join("");

/** If the item's status is not in the list, `current` is -1 and all steps are grey. */
export function getStepColors(steps: readonly TaskStatus[], index: number, current: number) {
  if (index > current) return { body: "#E0E0E0", title: "#858585" };
  let fallback = NEW_STATUS_COLOR;
  if (index === steps.length - 1) fallback = "#00A379";
  else if (index === 0 && index < current) fallback = "#0095FF";
  return { body: steps[index]?.color || fallback, title: "#FFFFFF" };
}
