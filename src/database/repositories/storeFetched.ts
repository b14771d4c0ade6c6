/** Long lists are split into writes here and nowhere else. Functions that store a portion write all of it. */
import { database } from "@/database/database";
import { isWaitedFor } from "@/database/gate/gate";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { inPortions } from "@/foundation/lists";
import { type OptionalList, succeeds } from "./upsert";

/** With more rows, the page would miss a frame, and the opening of a chat would be noticeably delayed. */
export const ROWS_AT_ONCE = 250;
/** The limit for one write, because it cannot be noticed whether other windows or pushed changes are waiting. */
const MOST_PORTIONS_IN_A_WRITE = 4;

interface Portioning {
  /** A smaller number for especially large rows. */
  rowsAtOnce?: number;
  /** The number of rows that are shown first, and therefore have a write of their own. */
  firstRows?: number;
  /** Awaited before each portion except the first, which therefore has a write of its own. */
  beforeNext?(): Promise<unknown>;
  /** The session in which the list was requested. */
  sessionNumber?: number;
}

/**
 * Runs inside a write. Stores the first portion, and further ones as long as nothing else waits for the database, since
 * each transaction costs a wait for the disk. Returns one result for each stored portion.
 */
async function storeUntilWaitedFor<Portion, Result>(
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

/**
 * Runs `store` for each portion, letting the user's writes go first. Returns the results, and stops at the first error.
 */
export async function storeInPortions<Item, Result>(
  items: readonly Item[],
  store: (portion: readonly Item[]) => Promise<Result>,
  { rowsAtOnce = ROWS_AT_ONCE, firstRows = 0, beforeNext, sessionNumber = getSessionNumber() }: Portioning = {},
): Promise<Result[]> {
  const first = firstRows > 0 ? [items.slice(0, firstRows)] : [];
  const portions = [...first, ...inPortions(items.slice(firstRows), rowsAtOnce)];
  const results: Result[] = [];
  while (results.length < portions.length) {
    if (results.length > 0) await beforeNext?.();
    const isAlone = beforeNext !== undefined || results.length < first.length;
    const rest = portions.slice(results.length, isAlone ? results.length + 1 : undefined);
    results.push(...(await database.writeAfterUser(() => storeUntilWaitedFor(rest, store), sessionNumber)));
  }
  return results;
}

/**
 * Passes a list from the service to one of the `createOrUpdate…` operations. Like them, it returns false when the write
 * fails or when nothing in the list could be stored.
 */
export const storeFetched = <Item>(
  items: OptionalList<Item>,
  store: (portion: readonly Item[]) => Promise<boolean>,
  portioning?: Portioning,
): Promise<boolean> =>
  succeeds("storeFetched", async () => {
    const results = await storeInPortions(items ?? [], store, portioning);
    return results.length === 0 || results.includes(true);
  });
