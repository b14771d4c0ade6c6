import { deleteStoreOnDisk, isStoreInMemory, tableOf, transact } from "@/database/gate/store";
import { SESSION_ROW_ID, SessionModel, type StoredSession } from "@/database/records/StoredSession";
import { databaseSchema } from "@/database/schema/databaseSchema";
import { databaseClearSignals, stopObservers$ } from "@/database/signals";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { logFailure } from "@/foundation/logFailure";
import { deleteFetchProgress } from "@/foundation/storage/cursors";
import { getNeedClearData, setNeedClearData } from "@/foundation/storage/session";
import { getSessionNumber, setSessionNumber } from "./sessionNumber";

export const readSessionRow = (): Promise<StoredSession | undefined> => tableOf(SessionModel).get(SESSION_ROW_ID);

/** Higher than the stored number and than this window's, which may be higher after a reset that failed. */
export const nextSessionNumber = (stored: StoredSession | undefined): number =>
  Math.max(stored?.number ?? 0, getSessionNumber()) + 1;

const clearTables = () =>
  transact("rw", databaseSchema.models, async () => {
    const number = nextSessionNumber(await readSessionRow());
    await Promise.all(databaseSchema.models.map((model) => tableOf(model).clear()));
    await tableOf(SessionModel).put(SessionModel.toRow({ id: SESSION_ROW_ID, number, is_ended: true }));
    return number;
  });

/**
 * For a database that cannot be opened. After a failure, the app continues in memory, and the next start tries again.
 */
export async function deleteUnopenedStore(): Promise<void> {
  setNeedClearData(true);
  try {
    await deleteStoreOnDisk();
    setNeedClearData(false);
  } catch (error) {
    logFailure("deleteDatabase", error);
  }
}

/** Empties all tables and ends the session in one transaction. Writes are refused until the next session begins. */
export async function resetDatabase(): Promise<void> {
  stopObservers$.next();
  databaseClearSignals.clearRequested$.next();
  try {
    setSessionNumber(await clearTables());
  } catch (error) {
    // Not set before the attempt: a crash later on could restore the flag, and then the next session would be erased.
    setNeedClearData(true);
    throw error;
  }

  deleteFetchProgress();
  if (isStoreInMemory()) await deleteUnopenedStore();
  else if (getNeedClearData()) setNeedClearData(false);

  databaseClearSignals.clearCompleted$.next();
  eventBus.emit(AppEvent.CLEAR_DATA_BASE);
}
