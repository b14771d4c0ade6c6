import { type TaskStatus, TaskStatusType } from "@/database/records/PlannerItem";
import { translator } from "@/locales/translator";

export const MOST_STATUSES = 5;

export const NEW_STATUS_COLOR = "#FB8500";

export const STATUS_PALETTE = ["#D20100", "#FB8500", "#945E22", "#666666", "#7AB342", "#60C5BD", "#00447E", "#AA47BE"];

/** Whether it is the first or the last status of the list, which cannot be changed or deleted. */
export const isFixedStatus = ({ type }: TaskStatus): boolean =>
  type === TaskStatusType.READY || type === TaskStatusType.DONE;

export const isNamed = ({ name }: TaskStatus): boolean => Boolean(name?.trim());

export const sortStatuses = (statuses: readonly TaskStatus[]): TaskStatus[] =>
  statuses.toSorted((first, second) => first.position - second.position);

/** The last status stays behind those that another device has added. */
export const withDoneLast = (statuses: readonly TaskStatus[]): TaskStatus[] => {
  const isDone = ({ type }: TaskStatus) => type === TaskStatusType.DONE;
  return [...statuses.filter((status) => !isDone(status)), ...statuses.filter(isDone)];
};

/** Only the user's own names are shown as they are: the first and the last status are named by the service. */
export function getStatusLabel({ type, name = "" }: Partial<TaskStatus>): string {
  if (type === TaskStatusType.READY) return translator.t("title_task_status_ready");
  return type === TaskStatusType.DONE ? translator.t("title_task_status_done") : name;
}

export const getShortTitle = (status: TaskStatus): string =>
  status.character || [...getStatusLabel(status)].slice(0, 2).join("");

/**
 * Returns the item's own list if only that one has its status. The stored list lacks a status that the user has added on
 * another device, until it is fetched again.
 */
export function findStatuses(
  stored: readonly TaskStatus[],
  ofItem: readonly TaskStatus[],
  statusId: string | undefined,
): readonly TaskStatus[] {
  const has = (list: readonly TaskStatus[]) => list.some(({ id }) => id === statusId);
  return stored.length === 0 || (has(ofItem) && !has(stored)) ? ofItem : stored;
}

/** If the item's status is not in the list, `current` is -1 and all steps are grey. */
export function getStepColors(steps: readonly TaskStatus[], index: number, current: number) {
  if (index > current) return { body: "#E0E0E0", title: "#858585" };
  let fallback = NEW_STATUS_COLOR;
  if (index === steps.length - 1) fallback = "#00A379";
  else if (index === 0 && index < current) fallback = "#0095FF";
  return { body: steps[index]?.color || fallback, title: "#FFFFFF" };
}
