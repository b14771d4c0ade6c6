import { database } from "@/database/database";
import { type PlannerItem, type PlannerItemPatch, TaskModel } from "@/database/records/PlannerItem";
import { layOver } from "./layOver";
import { type OptionalList, upsert } from "./upsert";

export const upsertPlannerItems = (items: OptionalList<PlannerItemPatch>): Promise<boolean> =>
  upsert("upsertPlannerItems", [TaskModel], items, (all) => layOver(TaskModel, all), items?.length);

/** Never rejects. */
export const findPlannerItem = (id: string): Promise<PlannerItem | undefined> =>
  database
    .table(TaskModel)
    .get(id)
    .catch(() => undefined);
