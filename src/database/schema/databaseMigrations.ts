import type { Transaction } from "dexie";
import { TableName } from "./TableName";

/**
 * Runs when a store of an older version is opened, in the transaction that adds the missing tables and indexes: it
 * applies wholly or not at all. Only rows that lack an index key have to be written again.
 */
export async function databaseMigrations(transaction: Transaction): Promise<void> {
  const groups = transaction.table(TableName.groups);
  await groups.bulkPut(await groups.toArray());
}
