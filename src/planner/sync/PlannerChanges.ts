/**
 * An answer tells how things stood when it was written, and a push or the user may have changed them since. Rows carry
 * their own time, but a deleted row and the lists of a day do not, so each request hears of the changes here.
 */
import type { PlannerItem } from "@/database/records/PlannerItem";
import { getSessionNumber } from "@/database/session/sessionNumber";

/**
 * What a change does to a row that was on its way meanwhile; nothing for one that it removes. `findAnswered` looks
 * among the rows that came with it.
 */
export type Revision = (
  row: PlannerItem,
  findAnswered?: (id: string) => PlannerItem | undefined,
) => PlannerItem | undefined;

/** What has happened since a request was made. */
export class PlannerChanges {
  readonly sessionNumber = getSessionNumber();
  /** The items that were stored or destroyed. */
  readonly itemIds = new Set<string>();
  /** The answer of a range that is older than this time has been overtaken as a whole. */
  outdatedBefore = 0;
  readonly revisions: Revision[] = [];

  constructor(readonly isOfPush: boolean) {}

  readonly revise: Revision = (row, findAnswered) =>
    this.revisions.reduce<PlannerItem | undefined>((revised, revise) => revised && revise(revised, findAnswered), row);
}

const listeners = new Set<PlannerChanges>();

/** For a request together with the storing of its answer, or for a push that waits to be stored. */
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

/** Pushes keep their order, so one that is stored is older than all that still wait. */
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
