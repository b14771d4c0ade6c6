/** How patches become rows, inside a write. */
import { Dexie } from "dexie";
import { database } from "@/database/database";
import { assignFields } from "@/database/schema/fields";
import type { Identified, Model } from "@/database/schema/Model";
import { inPortions } from "@/foundation/lists";

/** More would cost the page a frame, and in one write would hold up the opening of a chat noticeably. */
export const ROWS_AT_ONCE = 250;
/**
 * Storage works on the first rows while the page still prepares the next. Of fewer than 50, Dexie would track every
 * index key for its live queries.
 */
const ROWS_PER_REQUEST = 50;

/** The columns that follow from a patch and the stored row. They win over the patch; an unset one keeps what is stored. */
export type Rules<Row, Patch> = (patch: Patch, stored: Row | undefined) => { [Name in keyof Row]?: unknown };

/** The error's text could quote the row. */
export const logFaultyRow = (table: string, id: string, error: unknown): void =>
  console.warn("[database] left out a faulty row", table, id, error instanceof Error && error.name);

/** Nothing for a patch with a fault of its own. */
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

/** Returns how many were taken. */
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

/** Adds without looking first. Storage refuses an id that it holds, and those patches are laid over their rows. */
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
 * A look-up costs half as much as storing the row, and for a fetched history it would find nothing. So only the first
 * and the last row are looked up.
 */
async function seemsNew(model: Model, patches: readonly Identified[]): Promise<boolean> {
  if (patches.length < ROWS_PER_REQUEST) return false;
  const ends = [patches[0], patches.at(-1)].flatMap((patch) => patch?.id ?? []);
  return !(await database.table(model).bulkGet(ends)).some(Boolean);
}

/**
 * Lays patches over their stored rows. Of two with one id the later lies on top. A patch with a fault of its own is
 * left out, so that it cannot cost the others their place. Returns how many were taken.
 */
export async function putPatches<Row extends Identified, Patch extends Identified>(
  model: Model<Row>,
  patches: readonly Patch[],
  rules?: Rules<Row, Patch>,
): Promise<number> {
  const identified = patches.filter((patch) => typeof patch?.id === "string" && patch.id !== "");
  if (identified.length < patches.length) console.warn("[database] left out rows without an id", model.table);

  const makeRow = rowMakerOf(model, rules);
  let taken = 0;
  for (const portion of inPortions(identified, ROWS_AT_ONCE)) {
    const store = (await seemsNew(model, portion)) ? addAsNew : putOverStored;
    taken += await store(model, portion, makeRow);
  }
  return taken;
}
