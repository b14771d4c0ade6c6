import { openStore, replaceStoreByMemory, tableOf } from "@/database/gate/store";
import { GroupModel } from "@/database/records/Group";
import { SessionModel, type StoredSession } from "@/database/records/StoredSession";
import type { Model } from "@/database/schema/Model";
import { logFailure } from "@/foundation/logFailure";
import { clearStorageOnLogout } from "@/foundation/storage/clearStorageOnLogout";
import { deleteFetchProgress, keepFetchProgressInMemory } from "@/foundation/storage/cursors";
import { getStoredDeviceId, storeDeviceId } from "@/foundation/storage/device";
import { getNeedClearData, getToken, getUid } from "@/foundation/storage/session";
import { getCopiedSessionNumber, readLocalCopy, unsealToken, writeLocalCopy } from "./localCopy";
import { deleteUnopenedStore, readSessionRow, resetDatabase } from "./resetDatabase";
import { setSessionNumber } from "./sessionNumber";

export interface OpenedDatabase {
  /** The database could not be opened. Nothing is kept after this run, so the user has to be told. */
  isInMemory: boolean;
  /** Local storage contained a user who is not signed in. Other stores have to delete that user's data too. */
  hasForgottenUser: boolean;
  /** Why somebody who was signed in no longer is. They should be told. */
  loss?: "rows" | "key";
}

/** False also when the session's token cannot be decrypted. */
const isLive = (session: StoredSession | undefined): session is StoredSession =>
  Boolean(session && !session.is_ended && unsealToken(session.sealed_token));

function findLoss(session: StoredSession | undefined): OpenedDatabase["loss"] {
  // In place of a database with damaged files, the browser opens a new one. A sign-out leaves a row behind.
  if (!session) return getUid() ? "rows" : undefined;
  return session.is_ended || !session.sealed_token || isLive(session) ? undefined : "key";
}

/** Local storage is written to disk late, so after a crash it can be outdated, or even belong to an earlier user. */
function alignLocalStorage(session: StoredSession | undefined): boolean {
  const isOfFormerUser = isLive(session)
    ? Boolean(getUid()) && getUid() !== session.uid
    : Boolean(getUid() || getToken());
  if (isOfFormerUser) {
    const deviceId = getStoredDeviceId();
    clearStorageOnLogout();
    // The session can continue when its key is back, and the service has bound it to this id.
    if (findLoss(session) === "key") storeDeviceId(deviceId);
  }
  if (!isLive(session) || getCopiedSessionNumber() !== session.number) deleteFetchProgress();
  if (isLive(session)) writeLocalCopy(session);
  return isOfFormerUser;
}

const hasRows = async (model: Model) => (await tableOf(model).limit(1).primaryKeys()).length > 0;

async function openOnDisk(startsEmpty: boolean): Promise<OpenedDatabase> {
  await openStore();
  const wasSigningOut = Boolean((await readSessionRow())?.is_ending);
  // First, so that nobody is signed in even if the rows cannot be erased.
  if (wasSigningOut) clearStorageOnLogout();
  if (startsEmpty || wasSigningOut || getNeedClearData()) await resetDatabase();

  const [session, hasGroups] = await Promise.all([readSessionRow(), hasRows(GroupModel)]);
  setSessionNumber(session?.number ?? 0);
  if (!hasGroups) deleteFetchProgress();
  const loss = findLoss(session);
  return { isInMemory: false, loss, hasForgottenUser: alignLocalStorage(session) || wasSigningOut };
}

async function openInMemory(): Promise<OpenedDatabase> {
  await replaceStoreByMemory();
  keepFetchProgressInMemory();
  if (getNeedClearData()) await deleteUnopenedStore();

  const session = readLocalCopy();
  await tableOf(SessionModel).put(session);
  setSessionNumber(session.number);
  return { isInMemory: true, hasForgottenUser: false };
}

/** Call it once per window, after the sealing key has arrived and before anything reads the session. */
export async function openDatabase(startsEmpty = false): Promise<OpenedDatabase> {
  try {
    return await openOnDisk(startsEmpty);
  } catch (error) {
    logFailure("CheckDB setup", error);
    return openInMemory();
  }
}
