/** The IndexedDB store beneath `database`. Only the database's own start and sign-out reach it directly. */
import { Dexie, type DexieOptions, type Table } from "dexie";
import { databaseMigrations } from "@/database/schema/databaseMigrations";
import { databaseSchema } from "@/database/schema/databaseSchema";
import type { Identified, Model } from "@/database/schema/Model";
import { hearOtherWindows } from "./changes";
import { gate } from "./gate";

const { name, version, models } = databaseSchema;

function createStore(engine?: Pick<DexieOptions, "indexedDB" | "IDBKeyRange">): Dexie {
  // "strict" waits for the disk itself, so that a power cut loses nothing either.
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

hearOtherWindows((table, ids) => store.table(table).bulkGet(ids));

export const tableOf = <Row extends Identified>(model: Model<Row>): Table<Row, string, Identified> =>
  store.table(model.table);

/**
 * The work is always handed over as an async function. Dexie keeps one count of awaits for all transactions and raises
 * it for those only: any other would use up the count of a write that begins beside it, which then falls apart.
 */
export const transact = <Result>(mode: "r" | "rw", touched: readonly Model[], work: () => Promise<Result>) =>
  store.transaction(mode, touched.map(tableOf), async () => work()) as Promise<Result>;

/** Whether the calling code runs inside the work of a write. */
export const isInsideWrite = (): boolean => Dexie.currentTransaction?.mode === "readwrite";

export const openStore = async (): Promise<void> => void (await store.open());

export const isStoreInMemory = (): boolean => isInMemory;

/** Leaves the store on disk as it is, and goes on with one that ends with the page. */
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
