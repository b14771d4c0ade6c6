/*
 * Stores, deletes and looks up the rows of TaskModel. The writes go through the shared helpers and
 * answer with a boolean, while of the reads only `findPlannerItem` turns a failure into undefined.
 */
import { database } from "@/database/database";
import { type PlannerItem, type PlannerItemPatch, TaskModel } from "@/database/records/PlannerItem";
import { putPatches } from "./putPatches";
import { deleteRows, type OptionalList, upsert } from "./upsert";

export const upsertPlannerItems = (items: OptionalList<PlannerItemPatch>): Promise<boolean> =>
  upsert("upsertPlannerItems", [TaskModel], items, (all) => putPatches(TaskModel, all));

export const destroyPlannerItems = (ids: OptionalList<string>): Promise<boolean> =>
  deleteRows("destroyPlannerItems", TaskModel, ids);

/** The stored items among these ids, by id. */
export async function findPlannerItems(ids: Iterable<string>): Promise<Map<string, PlannerItem>> {
  // Dexie returns undefined in the place of an id that is not stored. Those gaps are filtered out
  // below, so the map has no entry for such an id.
  const rows = await database.table(TaskModel).bulkGet([...ids]);
  return new Map(rows.filter((row) => row !== undefined).map((row) => [row.id, row]));
}

export const findOccurrences = (headId: string): Promise<PlannerItem[]> =>
  database.table(TaskModel).where("parent_id").equals(headId).toArray();

/** Returns nothing after a failure, and never rejects. */
export const findPlannerItem = (id: string): Promise<PlannerItem | undefined> =>
  database
    .table(TaskModel)
    .get(id)
    .catch(() => undefined);
