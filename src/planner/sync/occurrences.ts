/** The rows of a series. The service sends only references; each occurrence is created as a copy of the first item. */
import { isDeepEqual } from "@/database/observation/isDeepEqual";
import { type OccurrenceRef, type PlannerItem, TaskModel, TaskStatusType } from "@/database/records/PlannerItem";
import { findOccurrences, findPlannerItems } from "@/database/repositories/plannerItems";
import { columnsOf } from "@/database/schema/fields";
import { seriesIdOf } from "@/planner/items/itemRules";

const OWN_COLUMNS = [
  "parent_id",
  "from_date",
  "to_date",
  "status",
  "check_list",
  "histories",
  "children",
  "updated_at",
];
const SHARED_COLUMNS = columnsOf(TaskModel).filter((name) => !OWN_COLUMNS.includes(name)) as (keyof PlannerItem)[];

const linesOf = (item: PlannerItem) => item.check_list.map(({ id, title }) => [id, title]);

/** The references by id. If the service sends none, the id is derived, so that it is the same each time. */
export const referencesOf = (head: Pick<PlannerItem, "id" | "children">): Map<string, OccurrenceRef> =>
  new Map(
    head.children
      .map((reference) => [reference.id || `${head.id}_${reference.from}`, reference] as const)
      .filter(([id]) => id !== head.id),
  );

/** Returns all stored rows of the series to which the given row belongs. */
export async function findSeriesRows(row: Pick<PlannerItem, "id" | "parent_id">): Promise<PlannerItem[]> {
  const ids = [...new Set([row.id, seriesIdOf(row)])];
  const [named, ...occurrences] = await Promise.all([findPlannerItems(ids), ...ids.map(findOccurrences)]);
  return [...named.values(), ...occurrences.flat().filter(({ id }) => !named.has(id))];
}

/**
 * Returns the function that updates an occurrence's row after the series' first item has changed from `former`. A
 * stored occurrence may have been edited separately, so it takes over only the changed fields, and keeps its status and
 * ticks.
 */
export function followHead(head: PlannerItem, former: PlannerItem | undefined) {
  const pick = (names: (keyof PlannerItem)[]) => Object.fromEntries(names.map((name) => [name, head[name]]));
  const changes = pick(SHARED_COLUMNS.filter((name) => former && !isDeepEqual(head[name], former[name])));
  const hasOtherLines = former && !isDeepEqual(linesOf(head), linesOf(former));
  const ready = head.statuses.find(({ type }) => type === TaskStatusType.READY);
  const fresh = { ...pick(SHARED_COLUMNS), status: ready };

  const takeLines = (reference: OccurrenceRef, stored?: PlannerItem) =>
    head.check_list.map((line, position) => {
      const id = reference.check_list?.[position] ?? line.id;
      return { ...line, id, status: stored?.check_list.find((own) => own.id === id)?.status ?? ready };
    });

  return (id: string, reference: OccurrenceRef, stored: PlannerItem | undefined): PlannerItem =>
    stored && stored.updated_at > head.updated_at
      ? stored
      : TaskModel.toRow({
          ...(stored ? { ...stored, ...changes } : fresh),
          id,
          parent_id: seriesIdOf(head),
          from_date: reference.from,
          to_date: reference.to,
          check_list: !stored || hasOtherLines ? takeLines(reference, stored) : stored.check_list,
        });
}
