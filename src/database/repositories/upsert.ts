/** The steps that every `createOrUpdate…` shares. */
import { database } from "@/database/database";
import { isInsideWrite } from "@/database/gate/store";
import type { Identified, Model } from "@/database/schema/Model";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { inPortions } from "@/foundation/lists";
import { logFailure } from "@/foundation/logFailure";
import { logFaultyRow, ROWS_AT_ONCE } from "./putPatches";
import { storeUntilWaitedFor } from "./storeUntilWaitedFor";

export type OptionalList<Item> = readonly Item[] | null | undefined;

/** What storage answers for a value or a key that it cannot take, such as content nested thousands of levels deep. */
const FAULTS_OF_A_ROW = new Set(["DataCloneError", "DataError", "RangeError"]);

const isFaultOfRow = (error: unknown) => error instanceof Error && FAULTS_OF_A_ROW.has(error.name);

const onFaultOfRow =
  <Result>(recover: () => Promise<Result>) =>
  (error: unknown): Promise<Result> =>
    isFaultOfRow(error) ? recover() : Promise.reject(error);

/** For the operations that answer whether they worked. They reject only inside a write, which has to be undone. */
export async function succeeds(tag: string, work: () => Promise<unknown>): Promise<boolean> {
  if (isInsideWrite()) return (await work()) !== false;
  try {
    return (await work()) !== false;
  } catch (error) {
    logFailure(tag, error);
    return false;
  }
}

async function writeRowByRow<Patch extends Identified>(
  tag: string,
  patches: readonly Patch[],
  write: (patches: readonly Patch[]) => Promise<number>,
): Promise<number> {
  let taken = 0;
  for (const patch of patches) {
    try {
      taken += await write([patch]);
    } catch (error) {
      if (!isFaultOfRow(error)) throw error;
      logFaultyRow(tag, patch.id, error);
    }
  }
  return taken;
}

/** False when storage refuses or when none of the patches could be stored. */
export function upsert<Patch extends Identified>(
  tag: string,
  models: readonly Model[],
  patches: OptionalList<Patch>,
  store: (patches: readonly Patch[]) => Promise<number>,
  rowsPerWrite = ROWS_AT_ONCE,
): Promise<boolean> {
  const sessionNumber = getSessionNumber();
  const write = (portion: readonly Patch[]) => database.write(models, async () => store(portion), sessionNumber);
  const writeAroundFaults = (portion: readonly Patch[]) =>
    write(portion).catch(onFaultOfRow(() => writeRowByRow(tag, portion, write)));
  return succeeds(tag, async () => {
    if (!patches?.length) return true;
    const portions = inPortions(patches, rowsPerWrite);
    const taken: number[] = [];
    while (taken.length < portions.length) {
      const rest = portions.slice(taken.length);
      const counts = await database
        .write(models, () => storeUntilWaitedFor(rest, store), sessionNumber)
        .catch(onFaultOfRow(async () => [await writeAroundFaults(rest[0] ?? [])]));
      taken.push(...counts);
    }
    return taken.some((count) => count > 0);
  });
}

export const deleteRows = (tag: string, model: Model, ids: OptionalList<string>): Promise<boolean> =>
  succeeds(tag, async () => ids?.length && database.write([model], () => database.table(model).bulkDelete([...ids])));

/** A seen or received mark only ever rises: a late answer must not turn a read chat unread. */
export const raisedMark = (stored: number | null | undefined, given: number | null | undefined): number | undefined =>
  typeof given === "number" && given >= (stored ?? given) ? given : undefined;
