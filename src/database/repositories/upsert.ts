/** The steps that every `createOrUpdate…` shares. */
import { database } from "@/database/database";
import { assignFields } from "@/database/schema/fields";
import type { Identified, Model } from "@/database/schema/Model";
import { getSessionNumber, SessionEndedError } from "@/database/session/sessionNumber";

/** More in one request would cost the page a frame, and more in one write would hold up the reads of its table. */
const ROWS_AT_ONCE = 250;

export type OptionalList<Item> = readonly Item[] | null | undefined;

/** The columns that follow from a patch and the stored row. They win over the patch; an unset one keeps what is stored. */
export type Rules<Row, Patch> = (patch: Patch, stored: Row | undefined) => { [Name in keyof Row]?: unknown };

function inPortions<Item>(items: readonly Item[], size: number): Item[][] {
  const count = Math.ceil(items.length / size);
  return Array.from({ length: count }, (_, index) => items.slice(index * size, (index + 1) * size));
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
    const rows = new Map<string, Row>();
    for (const [index, patch] of portion.entries()) {
      const stored = rows.get(patch.id) ?? found[index];
      try {
        const fields = { ...stored, id: patch.id };
        const derived = rules?.(patch, stored) ?? {};
        assignFields(model, fields, patch, Object.keys(derived));
        assignFields(model, fields, derived);
        rows.set(patch.id, model.toRow(fields));
        taken += 1;
      } catch (error) {
        console.warn("[database] left out a faulty row", model.table, patch.id, error instanceof Error && error.name);
      }
    }
    await table.bulkPut([...rows.values()]);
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
