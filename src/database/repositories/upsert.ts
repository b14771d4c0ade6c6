/** What all `createOrUpdate…` operations have in common. */
import { database } from "@/database/database";
import { isInsideWrite } from "@/database/gate/store";
import type { Identified, Model } from "@/database/schema/Model";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { logFailure } from "@/foundation/logFailure";
import { logFaultyRow } from "./putPatches";

export type OptionalList<Item> = readonly Item[] | null | undefined;

/** The errors for a row that cannot be stored, for example because its content is nested thousands of levels deep. */
const FAULTS_OF_A_ROW = new Set(["DataCloneError", "DataError", "RangeError"]);

const isFaultOfRow = (error: unknown) => error instanceof Error && FAULTS_OF_A_ROW.has(error.name);

/**
 * For operations that return whether they succeeded. They reject only inside another write, which must be undone then.
 */
export async function succeeds(tag: string, work: () => Promise<unknown>): Promise<boolean> {
  if (isInsideWrite()) return (await work()) !== false;
  try {
    return (await work()) !== false;
  } catch (error) {
    logFailure(tag, error);
    return false;
  }
}

/** One row that cannot be stored makes the whole write fail. This stores the others one by one and skips that row. */
async function storeRowByRow<Patch extends Identified>(
  tag: string,
  patches: readonly Patch[],
  store: (patches: readonly Patch[]) => Promise<number>,
): Promise<number> {
  let taken = 0;
  for (const patch of patches) {
    try {
      taken += await store([patch]);
    } catch (error) {
      if (!isFaultOfRow(error)) throw error;
      logFaultyRow(tag, patch.id, error);
    }
  }
  return taken;
}

/**
 * Stores the whole list in one write, so use `storeFetched` for lists from the service. Returns false when the write
 * fails or when none of the patches could be stored.
 */
export function upsert<Patch extends Identified>(
  tag: string,
  models: readonly Model[],
  patches: OptionalList<Patch>,
  store: (patches: readonly Patch[]) => Promise<number>,
): Promise<boolean> {
  const sessionNumber = getSessionNumber();
  const write = (work: () => Promise<number>) => database.write(models, work, sessionNumber);
  return succeeds(tag, async () => {
    if (!patches?.length) return true;
    const taken = await write(() => store(patches)).catch((error) => {
      if (!isFaultOfRow(error)) throw error;
      return write(() => storeRowByRow(tag, patches, store));
    });
    return taken > 0;
  });
}

export const deleteRows = (tag: string, model: Model, ids: OptionalList<string>): Promise<boolean> =>
  succeeds(tag, async () => ids?.length && database.write([model], () => database.table(model).bulkDelete([...ids])));

/** Seen and received marks only rise: a stale answer must not make a read chat unread. */
export const raisedMark = (stored: number | null | undefined, given: number | null | undefined): number | undefined =>
  typeof given === "number" && given >= (stored ?? given) ? given : undefined;
