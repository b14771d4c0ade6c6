/** All changes of planner rows go through here, so that the day index is updated in the same write. */
import { isDeepEqual } from "@/database/observation/isDeepEqual";
import { EventListByDateModel } from "@/database/records/DayEntry";
import { type PlannerItem, type PlannerItemPatch, TaskModel } from "@/database/records/PlannerItem";
import { destroyPlannerItems, upsertPlannerItems } from "@/database/repositories/plannerItems";
import { assignFields } from "@/database/schema/fields";
import { reindex } from "@/planner/dayIndex/plannerDayIndex";

export const PLANNER_TABLES = [TaskModel, EventListByDateModel];

/** Without `before`, the row is created; without `after`, it is deleted. */
export interface RowChange {
  before?: PlannerItem;
  after?: PlannerItem;
}

export const hasId = (record: Partial<PlannerItemPatch> | null | undefined): record is PlannerItemPatch =>
  typeof record?.id === "string" && record.id !== "";

/** Fields that the record lacks keep their stored values. */
export function toItemRow(record: PlannerItemPatch, stored?: PlannerItem): PlannerItem {
  const fields = { ...stored, id: record.id };
  assignFields(TaskModel, fields, record);
  return TaskModel.toRow(fields);
}

/**
 * Call it inside a write. Returns the ids of the rows that have really changed. `sortsDays` is false if the lists of
 * their days are replaced afterwards.
 */
export async function changeRows(changes: readonly RowChange[], sortsDays = true): Promise<string[]> {
  const real = changes.filter(({ before, after }) => !isDeepEqual(before, after));
  const former = real.flatMap(({ before }) => before ?? []);
  const stored = real.flatMap(({ after }) => after ?? []);
  const destroyedIds = real.flatMap(({ before, after }) => (before && !after ? before.id : []));
  await Promise.all([destroyPlannerItems(destroyedIds), upsertPlannerItems(stored)]);
  await reindex(former, stored, sortsDays);
  return [...destroyedIds, ...stored.map(({ id }) => id)];
}
