import { isWaitedFor } from "@/database/gate/gate";

/** Other windows and pushed changes wait unnoticed, so a write ends after so many portions in any case. */
const MOST_PORTIONS_IN_A_WRITE = 4;

/**
 * Inside a write. Stores the first portion, and the next ones too while nobody else wants the database: each
 * transaction costs a wait for the disk. Returns one result for each portion that it has stored.
 */
export async function storeUntilWaitedFor<Portion, Result>(
  portions: readonly Portion[],
  store: (portion: Portion) => Promise<Result>,
): Promise<Result[]> {
  const results: Result[] = [];
  for (const portion of portions.slice(0, MOST_PORTIONS_IN_A_WRITE)) {
    results.push(await store(portion));
    if (isWaitedFor()) break;
  }
  return results;
}
