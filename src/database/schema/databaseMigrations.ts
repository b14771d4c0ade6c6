import type { Transaction } from "dexie";
import { TableName } from "./TableName";

/**
 * Runs when a store of an older version is opened, in the transaction that adds the missing tables and indexes: it
 * applies wholly or not at all. Only groups have to be written again: older ones lack their index keys, or hold a copy
 * of all their members, which the gate leaves out.
 */
export async function databaseMigrations(transaction: Transaction): Promise<void> {
  const groups = transaction.table(TableName.groups);
  await groups.bulkPut(await groups.toArray());
}
