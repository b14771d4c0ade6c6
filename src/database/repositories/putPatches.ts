/** Applies patches to the rows of a table, inside a write. */
import { Dexie } from "dexie";
import { database } from "@/database/database";
import { assignFields } from "@/database/schema/fields";
import type { Identified, Model } from "@/database/schema/Model";
import { inPortions } from "@/foundation/lists";

/**
 * In portions, so that IndexedDB stores the first rows while the page prepares the next. For fewer than 50 rows, Dexie
 * would track every index key for its live queries.
 */
const ROWS_PER_REQUEST = 50;

/** Computes columns from a patch and the stored row. They override the patch; undefined keeps the stored value. */
export type Rules<Row, Patch> = (patch: Patch, stored: Row | undefined) => { [Name in keyof Row]?: unknown };

/** Logs only the error's name, because its message could quote the row. */
export const logFaultyRow = (table: string, id: string, error: unknown): void =>
  console.warn("[database] left out a faulty row", table, id, error instanceof Error && error.name);

/** Returns nothing for a malformed patch. */
type MakeRow<Row, Patch> = (patch: Patch, stored?: Row) => Row | undefined;

const rowMakerOf =
  <Row extends Identified, Patch extends Identified>(
    model: Model<Row>,
    rules?: Rules<Row, Patch>,
  ): MakeRow<Row, Patch> =>
  (patch, stored) => {
    try {
      const fields = { ...model.blank, ...stored, id: patch.id };
      const derived = rules?.(patch, stored) ?? {};
      assignFields(model, fields, patch, Object.keys(derived));
      assignFields(model, fields, derived);
      return model.toRow(fields);
    } catch (error) {
      logFaultyRow(model.table, patch.id, error);
      return undefined;
    }
  };

/** Returns how many patches were stored. */
async function putOverStored<Row extends Identified, Patch extends Identified>(
  model: Model<Row>,
  patches: readonly Patch[],
  makeRow: MakeRow<Row, Patch>,
): Promise<number> {
  const table = database.table(model);
  const found = await table.bulkGet(patches.map((patch) => patch.id));
  const rows = new Map(found.filter((row) => row !== undefined).map((row) => [row.id, row]));
  let taken = 0;
  await Promise.all(
    inPortions(patches, ROWS_PER_REQUEST).map((slice) => {
      const laid = slice.flatMap((patch) => {
        const row = makeRow(patch, rows.get(patch.id));
        if (row) rows.set(row.id, row);
        return row ?? [];
      });
      taken += laid.length;
      return table.bulkPut(laid);
    }),
  );
  return taken;
}

/**
 * Adds rows without reading first. IndexedDB refuses ids that exist, and those patches are then merged into their rows.
 */
async function addAsNew<Row extends Identified, Patch extends Identified>(
  model: Model<Row>,
  patches: readonly Patch[],
  makeRow: MakeRow<Row, Patch>,
): Promise<number> {
  let sound = 0;
  const refusedBySlice = inPortions(patches, ROWS_PER_REQUEST).map((slice) => {
    const made = slice.flatMap((patch) => {
      const row = makeRow(patch);
      return row ? { patch, row } : [];
    });
    sound += made.length;
    return database
      .table(model)
      .bulkAdd(made.map(({ row }) => row))
      .then(
        () => [],
        (error) => {
          if (!(error instanceof Dexie.BulkError) || error.failures.some(({ name }) => name !== "ConstraintError"))
            throw error;
          return made.filter((_, index) => index in error.failuresByPos).map(({ patch }) => patch);
        },
      );
  });
  const refused = (await Promise.all(refusedBySlice)).flat();
  return refused.length ? sound - refused.length + (await putOverStored(model, refused, makeRow)) : sound;
}

/**
 * Reading a row costs half as much as storing one, and for a fetched history there is nothing to read. So only the
 * first and the last row are checked.
 */
async function seemsNew(model: Model, patches: readonly Identified[]): Promise<boolean> {
  if (patches.length < ROWS_PER_REQUEST) return false;
  const ends = [patches[0], patches.at(-1)].flatMap((patch) => patch?.id ?? []);
  return !(await database.table(model).bulkGet(ends)).some(Boolean);
}

/**
 * Merges patches into their stored rows. Of two with the same id, the later one counts. A malformed patch is left out,
 * so that the others can still be stored. Returns how many were stored.
 */
export async function putPatches<Row extends Identified, Patch extends Identified>(
  model: Model<Row>,
  patches: readonly Patch[],
  rules?: Rules<Row, Patch>,
): Promise<number> {
  const identified = patches.filter((patch) => typeof patch?.id === "string" && patch.id !== "");
  if (identified.length < patches.length) console.warn("[database] left out rows without an id", model.table);

  const makeRow = rowMakerOf(model, rules);
  const store = (await seemsNew(model, identified)) ? addAsNew : putOverStored;
  return store(model, identified, makeRow);
}
