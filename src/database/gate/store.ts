/** The IndexedDB store behind `database`. Only the code for start and sign-out uses it directly. */
import { Dexie, type DexieOptions, type Table } from "dexie";
import { SESSION_ROW_ID, SessionModel } from "@/database/records/StoredSession";
import { databaseMigrations } from "@/database/schema/databaseMigrations";
import { databaseSchema } from "@/database/schema/databaseSchema";
import type { Identified, Model } from "@/database/schema/Model";
import { hearOtherWindows } from "./changes";
import { gate } from "./gate";
import { endOutage, roomMissing$ } from "./outage";

const { name, version, models } = databaseSchema;

function createStore(engine?: Pick<DexieOptions, "indexedDB" | "IDBKeyRange">): Dexie {
  // "strict" waits until the data is on the disk itself, so that even a power cut loses nothing.
  const created = new Dexie(name, { cache: "disabled", chromeTransactionDurability: "strict", ...engine });
  created.use(gate);
  created
    .version(version)
    .stores(Object.fromEntries(models.map((model) => [model.table, ["id", ...model.indexes].join()])))
    .upgrade(databaseMigrations);
  for (const model of models) created.table(model.table).hook("reading", (row) => row && model.fromStore(row));
  return created;
}

let store = createStore();
let isInMemory = false;
/** Until the first opening has succeeded, a failure is the caller's, who then goes on in memory. */
let hasOpened = false;

hearOtherWindows((table, ids) => store.table(table).bulkGet(ids));

export const tableOf = <Row extends Identified>(model: Model<Row>): Table<Row, string, Identified> =>
  store.table(model.table);

/**
 * Always passes an async function, because Dexie counts pending awaits for such functions only, but in one counter for
 * all transactions. Any other function would use up the count of a concurrent write, which would then be committed half
 * way.
 */
export const transact = <Result>(mode: "r" | "rw", touched: readonly Model[], work: () => Promise<Result>) =>
  store.transaction(mode, touched.map(tableOf), async () => work()) as Promise<Result>;

/** Whether the caller is inside a write. */
export const isInsideWrite = (): boolean => Dexie.currentTransaction?.mode === "readwrite";

/** Stores as much as a fetched page has. Otherwise the outage would seem over while only small rows fit. */
async function probeStore(): Promise<void> {
  const id = `${SESSION_ROW_ID} probe`;
  const salt = "x".repeat(500_000);
  await store.open();
  await transact("rw", [SessionModel], () => tableOf(SessionModel).put(SessionModel.toRow({ id, salt })));
  await tableOf(SessionModel).delete(id);
}

export async function openStore(): Promise<void> {
  await store.open();
  if (hasOpened) return;
  hasOpened = true;
  store.on("close", () => void endOutage(probeStore));
  roomMissing$.subscribe(() => void endOutage(probeStore));
}

export const isStoreInMemory = (): boolean => isInMemory;

/** Continues with a store in memory, which ends with the page. The store on disk is not touched. */
export async function replaceStoreByMemory(): Promise<void> {
  const { IDBFactory, IDBKeyRange } = await import("fake-indexeddb");
  store.close();
  store = createStore({ indexedDB: new IDBFactory(), IDBKeyRange });
  isInMemory = true;
  await openStore();
}

export const deleteStoreOnDisk = (): Promise<void> =>
  new Promise((resolve, reject) => {
    const request = indexedDB.deleteDatabase(name);
    request.onsuccess = () => resolve();
    request.onerror = () => reject(request.error);
    request.onblocked = () => reject(new Error("Another window holds the database open"));
  });
