/** Every written row passes through here. It is coerced, and reported to observers when its transaction is on disk. */
import {
  type DBCore,
  type DBCoreMutateRequest,
  type DBCoreMutateResponse,
  type DBCoreTable,
  Dexie,
  type Middleware,
} from "dexie";
import { databaseSchema } from "@/database/schema/databaseSchema";
import type { Identified, Model } from "@/database/schema/Model";
import type { TableName } from "@/database/schema/TableName";
import { reportChange } from "./changes";
import { roomMissing$ } from "./outage";

/**
 * What one write transaction has changed so far, by table. An entry maps ids to rows, with null
 * for a removed one, until a range deletion turns it into "all" for good.
 */
type GrowingChange = Map<TableName, Map<string, Identified | null> | "all">;

/**
 * Filled between the beginning of a write transaction and its completion. The keys are held
 * weakly, so an aborted transaction needs no cleaning up.
 */
const changeByTransaction = new WeakMap<object, GrowingChange>();
let newestTransaction: object | undefined;

/** Call it inside a write. Returns whether this window has begun another read or write since. */
export const isWaitedFor = (): boolean => Dexie.currentTransaction?.idbtrans !== newestTransaction;

function note(table: TableName, request: DBCoreMutateRequest, { failures }: DBCoreMutateResponse): void {
  // A migration's transaction has no entry, because nothing observes it.
  const change = changeByTransaction.get(request.trans);
  const rows = change?.get(table) ?? new Map<string, Identified | null>();
  if (!change || rows === "all") return;

  // Later requests overwrite earlier ones: a row that is put and then deleted in one transaction
  // is reported as null.
  if (request.type === "delete") for (const id of request.keys) rows.set(id, null);
  if ("values" in request) {
    // `failures` is keyed by position in the request. With three rows and a failure at 1, rows 0
    // and 2 are noted.
    for (const [index, row] of request.values.entries()) if (!(index in failures)) rows.set(row.id, row);
  }
  change.set(table, request.type === "deleteRange" ? "all" : rows);
}

const guard = (table: DBCoreTable, model: Model): DBCoreTable => ({
  ...table,
  mutate(given) {
    // Rows are coerced before the mutation, so `note` later hands observers the same objects that
    // went to the store.
    const request = "values" in given ? { ...given, values: given.values.map((row) => model.toRow(row)) } : given;
    return table.mutate(request).then((response) => {
      note(model.table, request, response);
      return response;
    });
  },
});

export const gate: Middleware<DBCore> = {
  stack: "dbcore",
  name: "gate",
  create: (core) => ({
    ...core,
    transaction(tables, mode, settings) {
      const transaction = core.transaction(tables, mode, settings) as IDBTransaction;
      newestTransaction = transaction;
      if (mode === "readwrite") {
        const change: GrowingChange = new Map();
        changeByTransaction.set(transaction, change);
        // Not earlier, because an abort would undo rows that observers had already been told
        // about. A write that changed nothing has size 0 and stays silent.
        transaction.addEventListener("complete", () => change.size && reportChange(change));
        // A commit can fail for lack of room after its requests have succeeded, so the error is
        // looked up on the transaction.
        transaction.addEventListener("abort", () => {
          if (transaction.error?.name === "QuotaExceededError") roomMissing$.next();
        });
      }
      return transaction;
    },
    table(name) {
      const model = databaseSchema.models.find((each) => each.table === name);
      return model ? guard(core.table(name), model) : core.table(name);
    },
  }),
};
