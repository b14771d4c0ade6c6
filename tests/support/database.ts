// Import this before anything of the database: the store looks for IndexedDB when it is loaded.
import "fake-indexeddb/auto";
import { beginSession, endSession } from "@/database/session/session";

/** An empty database with that user signed in. */
export async function signInToEmptyDatabase(uid = "me"): Promise<void> {
  await endSession();
  await beginSession({ uid, token: `token of ${uid}`, refresh_token: `refresh token of ${uid}` });
}
