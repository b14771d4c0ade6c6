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
export class News {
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

const listeners = new Set<News>();

/** For a request together with the storing of its answer, or for a push that waits to be stored. */
export async function withNews<Result>(work: (news: News) => Promise<Result>, isOfPush = false): Promise<Result> {
  const news = new News(isOfPush);
  listeners.add(news);
  try {
    return await work(news);
  } finally {
    listeners.delete(news);
  }
}

/** Pushes keep their order, so one that is stored is older than all that still wait. */
export function tellOfChange(source: News, itemIds: readonly string[], revision?: Revision): void {
  for (const news of listeners) {
    if (news === source || (news.isOfPush && source.isOfPush)) continue;
    for (const id of itemIds) news.itemIds.add(id);
    if (revision) news.revisions.push(revision);
  }
}

export function outdateRangesBefore(time: number): void {
  for (const news of listeners) news.outdatedBefore = Math.max(news.outdatedBefore, time);
}
