import type { Transaction } from "dexie";
import { TableName } from "./TableName";

/**
 * Runs when a database of an older version is opened, in the transaction that adds the missing tables and indexes. Only
 * groups have to be written again, because old rows lack index keys or contain a copy of all members. Both are
 * corrected by writing them.
 */
export async function databaseMigrations(transaction: Transaction): Promise<void> {
  const groups = transaction.table(TableName.groups);
  await groups.bulkPut(await groups.toArray());
}
