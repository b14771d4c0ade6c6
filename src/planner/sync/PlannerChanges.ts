/**
 * Detects stale answers: a push or the user may have changed items after the service wrote its answer. Rows have a time
 * by which that is recognised. Deleted rows and the lists of a day have none, so changes are recorded here for each
 * request that is under way.
 */
import type { PlannerItem } from "@/database/records/PlannerItem";
import { getSessionNumber } from "@/database/session/sessionNumber";

/**
 * Applies a later change to a row of a stale answer. Returns nothing if the change deletes the row. `findAnswered`
 * finds another row of the same answer.
 */
export type Revision = (
  row: PlannerItem,
  findAnswered?: (id: string) => PlannerItem | undefined,
) => PlannerItem | undefined;

/** The changes since a request was sent. */
export class PlannerChanges {
  readonly sessionNumber = getSessionNumber();
  /** The ids of items that were stored or deleted. */
  readonly itemIds = new Set<string>();
  /** An answer about a range with an older time than this is stale as a whole. */
  outdatedBefore = 0;
  readonly revisions: Revision[] = [];

  constructor(readonly isOfPush: boolean) {}

  readonly revise: Revision = (row, findAnswered) =>
    this.revisions.reduce<PlannerItem | undefined>((revised, revise) => revised && revise(revised, findAnswered), row);
}

const listeners = new Set<PlannerChanges>();

/** Wraps a request together with the storing of its answer, or a push that waits to be stored. */
export async function guardPlannerAnswer<Result>(
  work: (changes: PlannerChanges) => Promise<Result>,
  isOfPush = false,
): Promise<Result> {
  const changes = new PlannerChanges(isOfPush);
  listeners.add(changes);
  try {
    return await work(changes);
  } finally {
    listeners.delete(changes);
  }
}

/** Pushes are not told about each other, because they are stored in their order. */
export function tellOfChange(source: PlannerChanges, itemIds: readonly string[], revision?: Revision): void {
  for (const changes of listeners) {
    if (changes === source || (changes.isOfPush && source.isOfPush)) continue;
    for (const id of itemIds) changes.itemIds.add(id);
    if (revision) changes.revisions.push(revision);
  }
}

export function outdateRangesBefore(time: number): void {
  for (const changes of listeners) changes.outdatedBefore = Math.max(changes.outdatedBefore, time);
}
