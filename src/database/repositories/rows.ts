import { database } from "@/database/database";
import { assignFields } from "@/database/schema/fields";
import type { Identified, Model } from "@/database/schema/Model";

export async function findRow<Row extends Identified>(model: Model<Row>, id: string): Promise<Row> {
  const row = await database.table(model).get(id);
  if (!row) throw new Error(`Record ${model.table}#${id} not found`);
  return row;
}

/** Call it inside a write. Columns that are undefined in `change` keep their value. */
export async function changeRow<Row extends Identified>(model: Model<Row>, row: Row, change: Partial<Row>) {
  const fields = { ...row };
  assignFields(model, fields as Record<string, unknown>, change);
  await database.table(model).put(fields);
}
