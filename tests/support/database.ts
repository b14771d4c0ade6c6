// Import this before any module of the database, which looks for IndexedDB when it is loaded.
import "fake-indexeddb/auto";
import { beginSession, endSession } from "@/database/session/session";

/** Empties the database and signs the user in. */
export async function signInToEmptyDatabase(uid = "me"): Promise<void> {
  await endSession();
  await beginSession({ uid, token: `token of ${uid}`, refresh_token: `refresh token of ${uid}` });
}
