/** Applies a changed item to the stored rows, depending on which part of its series the change concerns. */
import { ActionTarget, type PlannerItem, type PlannerItemPatch, TaskModel } from "@/database/records/PlannerItem";
import { findOccurrences, findPlannerItems } from "@/database/repositories/plannerItems";
import { toMillis } from "@/formats/dates/dateValue";
import { seriesIdOf } from "@/planner/items/itemRules";
import { changeRows, type RowChange, toItemRow } from "./changeRows";
import { followHead, referencesOf } from "./occurrences";
import { type PlannerChanges, type Revision, tellOfChange } from "./PlannerChanges";

interface Plan {
  changes: RowChange[];
  revision?: Revision;
}

/** The occurrences of these series from the given date on. */
interface Replaced {
  seriesIds: string[];
  cut?: string;
}

export const isFromCutOn = (row: PlannerItem, cut: string | undefined): boolean =>
  !cut || toMillis(row.from_date) >= toMillis(cut);

/** Stores the item's `children` in place of the replaced occurrences. */
async function storeOccurrences(item: PlannerItem, former: PlannerItem | undefined, replaced: Replaced): Promise<Plan> {
  const references = referencesOf(item);
  const [named, ...series] = await Promise.all([
    findPlannerItems(references.keys()),
    ...replaced.seriesIds.map(findOccurrences),
  ]);
  const isDropped = (row: PlannerItem) =>
    row.id !== item.id &&
    !references.has(row.id) &&
    replaced.seriesIds.includes(row.parent_id) &&
    isFromCutOn(row, replaced.cut);

  const follow = followHead(item, former);
  const changes: RowChange[] = series.flat().flatMap((before) => (isDropped(before) ? { before } : []));
  for (const [id, reference] of references) {
    changes.push({ before: named.get(id), after: follow(id, reference, named.get(id)) });
  }

  const revision: Revision = (row, findAnswered) => {
    const reference = references.get(row.id);
    if (reference) return followHead(item, findAnswered?.(item.id) ?? former)(row.id, reference, row);
    return isDropped(row) && row.updated_at <= item.updated_at ? undefined : row;
  };
  return { changes, revision };
}

/** The first item has left its series, and the related occurrence becomes the first one. */
async function passSeriesOn(headId: string, relatedId: string): Promise<Plan> {
  const [related, occurrences] = await Promise.all([findPlannerItems([relatedId]), findOccurrences(headId)]);
  const heir = related.get(relatedId);
  const rows = [...related.values(), ...occurrences.filter(({ id }) => id !== relatedId)];
  const revision = (row: PlannerItem) =>
    row.id === relatedId || row.parent_id === headId
      ? TaskModel.toRow({ ...row, parent_id: heir && row.id !== relatedId ? relatedId : "" })
      : row;
  return { changes: rows.map((before) => ({ before, after: revision(before) })), revision };
}

async function planSeries(
  record: PlannerItemPatch,
  item: PlannerItem,
  stored?: PlannerItem,
): Promise<Plan | undefined> {
  const bringsChildren = Array.isArray(record.children);
  // The row may still contain the children of an earlier record.
  const head = bringsChildren ? item : { ...item, children: [] };
  switch (record.action_target || ActionTarget.EVENT_AND_CHILDREN) {
    case ActionTarget.EVENT_AND_CHILDREN:
      return storeOccurrences(head, stored, { seriesIds: bringsChildren && !item.parent_id ? [item.id] : [] });
    case ActionTarget.EVENT_AND_FUTURE: {
      const seriesIds = [...new Set([seriesIdOf(item), seriesIdOf(stored ?? item)])];
      return storeOccurrences(head, stored, { seriesIds, cut: (stored ?? item).from_date });
    }
    case ActionTarget.ONLY_THIS_EVENT:
      return record.related?.id && record.related.id !== item.id
        ? passSeriesOn(item.id, record.related.id)
        : { changes: [] };
    default:
      return undefined;
  }
}

/**
 * Call it inside a write. Ignores a record that is older than its row, and the push of a change that was already
 * applied. A fetched record with the same time is stored all the same, because its overdue days may have increased.
 */
export async function applyChange(record: PlannerItemPatch, changes: PlannerChanges, isFetched = false): Promise<void> {
  const stored = (await findPlannerItems([record.id])).get(record.id);
  const item = toItemRow(record, record.action_target === ActionTarget.ONLY_THIS_EVENT ? undefined : stored);
  const lead = stored && record.updated_at ? Number(item.updated_at) - Number(stored.updated_at) : 1;
  if (lead < 0 || (lead === 0 && !isFetched) || !changes.revise(item)) return;

  const plan = lead > 0 ? await planSeries(record, item, stored) : { changes: [] };
  if (!plan) return;
  const rowChanges = [{ before: stored, after: item }, ...plan.changes].flatMap(({ before, after }): RowChange[] => {
    const revised = after && changes.revise(after);
    return after && !revised ? [] : [{ before, after: revised }];
  });
  tellOfChange(changes, await changeRows(rowChanges), plan.revision);
}
