/** Applies a deletion to the stored rows, depending on which part of a series it concerns. */
import { ActionTarget, type PlannerItem, TaskModel } from "@/database/records/PlannerItem";
import { isRepeating, seriesIdOf } from "@/planner/items/itemRules";
import type { PlannerDeletion } from "@/services/api/CalendarService";
import { isFromCutOn } from "./applyChange";
import { changeRows } from "./changeRows";
import { findSeriesRows } from "./occurrences";
import { type PlannerChanges, type Revision, tellOfChange } from "./PlannerChanges";

/** If only the first item of a series is deleted, the related occurrence becomes the first one. */
function deleteOnlyThis(id: string, deleted: PlannerItem | undefined, heirId: string | undefined): Revision {
  const children = deleted?.children.filter((child) => child.id !== heirId);
  return (row) => {
    if (row.id === id) return undefined;
    if (!heirId || row.parent_id !== id) return row;
    return TaskModel.toRow(row.id === heirId ? { ...row, parent_id: "", children } : { ...row, parent_id: heirId });
  };
}

function revisionOf(id: string, notice: PlannerDeletion, deleted: PlannerItem | undefined): Revision {
  const seriesId = deleted ? seriesIdOf(deleted) : id;
  const remove = (isHit: (row: PlannerItem) => boolean) => (row: PlannerItem) => (isHit(row) ? undefined : row);
  switch (notice.action_target) {
    case ActionTarget.EVENT_AND_CHILDREN:
      return remove((row) => [id, seriesId].some((each) => each === row.id || each === row.parent_id));
    case ActionTarget.EVENT_AND_FUTURE:
      return remove((row) => row.id === id || (row.parent_id === seriesId && isFromCutOn(row, deleted?.from_date)));
    case ActionTarget.ONLY_THIS_EVENT:
      return deleteOnlyThis(id, deleted, notice.related?.id);
    default:
      // It is unknown which part of a series was deleted, so that is left to the next fetch.
      return remove((row) => row.id === id && !notice.action_target && !isRepeating(row));
  }
}

/** Call it inside a write. The deleted item itself need not be stored. */
export async function applyDeletion(notice: PlannerDeletion, changes: PlannerChanges): Promise<void> {
  const id = notice.deleted_event_id;
  if (!id || typeof id !== "string") return;
  const own = await findSeriesRows({ id, parent_id: "" });
  const deleted = own.find((row) => row.id === id);
  const rows = deleted?.parent_id ? await findSeriesRows(deleted) : own;
  const revision = revisionOf(id, notice, deleted);
  const changedIds = await changeRows(rows.map((before) => ({ before, after: revision(before) })));
  tellOfChange(changes, changedIds, revision);
}
