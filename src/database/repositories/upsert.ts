/** The steps that every `createOrUpdate…` shares. */
import { database } from "@/database/database";
import { assignFields } from "@/database/schema/fields";
import type { Identified, Model } from "@/database/schema/Model";
import { getSessionNumber, SessionEndedError } from "@/database/session/sessionNumber";

/** More would cost the page a frame, and in one write would hold up the reads of its table for over 50 ms. */
const ROWS_AT_ONCE = 360;
/** Storage works on the first rows while the page still prepares the next. */
const ROWS_PER_REQUEST = 40;

export type OptionalList<Item> = readonly Item[] | null | undefined;

/** The columns that follow from a patch and the stored row. They win over the patch; an unset one keeps what is stored. */
export type Rules<Row, Patch> = (patch: Patch, stored: Row | undefined) => { [Name in keyof Row]?: unknown };

function inPortions<Item>(items: readonly Item[], size: number): Item[][] {
  const count = Math.ceil(items.length / size);
  return Array.from({ length: count }, (_, index) => items.slice(index * size, (index + 1) * size));
}

function layOverRow<Row extends Identified, Patch extends Identified>(
  model: Model<Row>,
  patch: Patch,
  stored: Row | undefined,
  rules: Rules<Row, Patch> | undefined,
): Row | undefined {
  try {
    const fields = { ...stored, id: patch.id };
    const derived = rules?.(patch, stored) ?? {};
    assignFields(model, fields, patch, Object.keys(derived));
    assignFields(model, fields, derived);
    return model.toRow(fields);
  } catch (error) {
    console.warn("[database] left out a faulty row", model.table, patch.id, error instanceof Error && error.name);
    return undefined;
  }
}

/**
 * Lays patches over their stored rows, inside a write. Of two with one id the later lies on top. A patch with a fault
 * of its own is left out, so that it cannot cost the others their place. Answers how many were taken.
 */
export async function layOver<Row extends Identified, Patch extends Identified>(
  model: Model<Row>,
  patches: readonly Patch[],
  rules?: Rules<Row, Patch>,
): Promise<number> {
  const table = database.table(model);
  const identified = patches.filter((patch) => typeof patch?.id === "string" && patch.id !== "");
  if (identified.length < patches.length) console.warn("[database] left out rows without an id", model.table);

  let taken = 0;
  for (const portion of inPortions(identified, ROWS_AT_ONCE)) {
    const found = await table.bulkGet(portion.map((patch) => patch.id));
    const rows = new Map(found.filter((row) => row !== undefined).map((row) => [row.id, row]));
    const puts = inPortions(portion, ROWS_PER_REQUEST).map((slice) => {
      const laid = slice.flatMap((patch) => {
        const row = layOverRow(model, patch, rows.get(patch.id), rules);
        if (row) rows.set(row.id, row);
        return row ?? [];
      });
      taken += laid.length;
      return table.bulkPut(laid);
    });
    await Promise.all(puts);
  }
  return taken;
}

/** For the operations that answer whether they worked and never reject. */
export async function succeeds(tag: string, work: () => Promise<unknown>): Promise<boolean> {
  try {
    return (await work()) !== false;
  } catch (error) {
    if (!(error instanceof SessionEndedError)) console.warn(`[database] ${tag} failed`, error);
    return false;
  }
}

/** False when storage refuses or when none of the patches could be stored. */
export function upsert<Patch>(
  tag: string,
  models: readonly Model[],
  patches: OptionalList<Patch>,
  store: (patches: readonly Patch[]) => Promise<number>,
  rowsPerWrite = ROWS_AT_ONCE,
): Promise<boolean> {
  const sessionNumber = getSessionNumber();
  return succeeds(tag, async () => {
    if (!patches?.length) return true;
    let taken = 0;
    for (const portion of inPortions(patches, rowsPerWrite)) {
      taken += await database.write(models, async () => store(portion), sessionNumber);
    }
    return taken > 0;
  });
}

export const deleteRows = (tag: string, model: Model, ids: OptionalList<string>): Promise<boolean> =>
  succeeds(tag, async () => ids?.length && database.write([model], () => database.table(model).bulkDelete([...ids])));

/** A seen or received mark only ever rises: a late answer must not turn a read chat unread. */
export const raisedMark = (stored: number | null | undefined, given: number | null | undefined): number | undefined =>
  typeof given === "number" && given >= (stored ?? given) ? given : undefined;
