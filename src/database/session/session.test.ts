/*
 * Runs the session functions against the store and checks what a user leaves behind in the rows,
 * in local storage and in work still under way. Each test starts signed in as "first", with one
 * group and a fetch cursor of 5. A crash is simulated by restoring an older local storage while
 * the database keeps its newer rows, so `openDatabase` has to settle the difference. Disk failures
 * come from spies on `IDBObjectStore`, and a locked session from a changed sealing key.
 */
import { signInToEmptyDatabase } from "@tests/support/database";
import { sampleGroup, sampleMember, sampleMessage, sampleMessages } from "@tests/support/sampleRows";
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { database } from "@/database/database";
import { storageReturned$ } from "@/database/gate/outage";
import { ChatPage } from "@/database/observation/ChatPage";
import { createOrUpdateGroups, deleteGroups, getGroups } from "@/database/repositories/groups";
import { createOrUpdateMessages } from "@/database/repositories/messages";
import { storeFetched } from "@/database/repositories/storeFetched";
import { databaseSchema } from "@/database/schema/databaseSchema";
import { SessionEndedError } from "@/foundation/SessionEndedError";
import { appStorage } from "@/foundation/storage/appStorage";
import { getLastFetchedGroup, setLastFetchedGroup } from "@/foundation/storage/cursors";
import { getStoredDeviceId, storeDeviceId } from "@/foundation/storage/device";
import { setSealingKey } from "@/foundation/storage/sealing";
import { getNeedClearData, getRefreshToken, getToken, getUid, hasToken, setToken } from "@/foundation/storage/session";
import { openDatabase } from "./openDatabase";
import {
  approveSession,
  beginSession,
  endSession,
  markSessionEnding,
  readSessionTokens,
  renewSession,
} from "./session";
import { getSessionNumber } from "./sessionNumber";

const everythingStored = async () =>
  JSON.stringify(await Promise.all(databaseSchema.models.map((model) => database.table(model).toArray())));

/** Returns a function that simulates a crash: it restores the present local storage and starts the page again. */
function rememberLocalStorage() {
  const entries = appStorage.getAllKeys().map((key) => [key, appStorage.getString(key) ?? ""] as const);
  return () => {
    // Keys that were added after the snapshot have to vanish too, so everything is deleted before
    // the old entries return.
    for (const key of appStorage.getAllKeys()) appStorage.delete(key);
    for (const [key, text] of entries) appStorage.set(key, text);
    return openDatabase();
  };
}

beforeEach(async () => {
  await signInToEmptyDatabase("first");
  await createOrUpdateGroups([sampleGroup("first-group", 0, { members: [sampleMember("first-group", "first")] })]);
  setLastFetchedGroup(5);
});
afterEach(() => vi.restoreAllMocks());

test("a sign-out during a fetch, an upsert and an observation leaves nothing to the next user", async () => {
  const page = new ChatPage("first-group");
  onTestFinished(page.subscribe(() => {}));
  await createOrUpdateMessages([sampleMessage("first-group", 1)]);
  const fetching = storeFetched(sampleMessages("first-group", 2, 1600), createOrUpdateMessages);
  const pushing = createOrUpdateGroups([sampleGroup("first-other")]);

  // Not awaited: `endSession` raises the session number synchronously, so the next write already
  // counts as late, although the tables are not empty yet. `beginSession` then waits for its turn
  // behind the reset.
  const ending = endSession();
  const late = createOrUpdateMessages([sampleMessage("first-group", 1601)]);
  await beginSession({ uid: "second", token: "t" });
  await Promise.all([ending, pushing, createOrUpdateGroups([sampleGroup("second-group")])]);

  expect([await fetching, await late]).toEqual([false, false]);
  expect(await everythingStored()).toContain("second-group");
  // The uid and the ids of the former user's groups all contain "first", so one search covers
  // every table.
  expect(await everythingStored()).not.toContain("first");
  expect(page.get()).toEqual([]);
});

test("nothing is stored between a sign-out and the next sign-in, not even a late renewal", async () => {
  const formerSession = getSessionNumber();
  await endSession();
  expect(await createOrUpdateGroups([sampleGroup("late")])).toBe(false);

  await beginSession({ uid: "second", token: "theirs" });
  // The number passed is that of the ended session, so the token is refused before it can replace
  // "theirs".
  await expect(renewSession({ token: "late" }, formerSession)).rejects.toThrow(SessionEndedError);
  expect(getToken()).toBe("theirs");
});

test.each([
  ["first", 1],
  ["second", 0],
])("a sign-in of %s without a sign-out finds %i groups", async (uid, count) => {
  // For the same uid the rows are kept, so the group from `beforeEach` is found. Another uid leads
  // to `resetDatabase`, which leaves 0.
  await beginSession({ uid, token: "t" });
  expect(await getGroups()).toHaveLength(count);
});

test("a reset that fails says so, and is made good before anybody signs in", async () => {
  const clear = vi.spyOn(IDBObjectStore.prototype, "clear").mockImplementation(() => {
    throw new DOMException("broken", "UnknownError");
  });
  await expect(endSession()).rejects.toThrow();
  // Even the same user is refused: the failed reset has set the need-clear flag, so `beginSession`
  // tries to erase again and fails in the same way.
  await expect(beginSession({ uid: "first", token: "t" })).rejects.toThrow();
  expect([hasToken(), getNeedClearData()]).toEqual([false, true]);

  clear.mockRestore();
  await openDatabase();
  expect([hasToken(), getNeedClearData(), await getGroups()]).toEqual([false, false, []]);
});

test("a sign-out during which the app is killed is completed by the next start", async () => {
  const crash = rememberLocalStorage();
  await markSessionEnding();
  // The change is merged into the stored row, so `is_ending` survives a renewal and the next start
  // still erases everything.
  await renewSession({ token: "renewed meanwhile" });
  expect(await crash()).toEqual({ isInMemory: false, hasForgottenUser: true });
  expect([hasToken(), getUid()]).toEqual([false, undefined]);
  expect(await everythingStored()).not.toContain("first");
});

test("after a crash the renewed token counts, and the cursor stays with its rows", async () => {
  const crash = rememberLocalStorage();
  await renewSession({ token: "renewed" });
  expect(await crash()).toEqual({ isInMemory: false, hasForgottenUser: false });
  // The row's token replaces the older one in local storage. A renewal keeps the session number,
  // so the cursor 5 still belongs to the session and stays.
  expect([getToken(), getRefreshToken(), getLastFetchedGroup()]).toEqual(["renewed", "refresh token of first", 5]);
  expect((await readSessionTokens())?.token).toBe("renewed");
  expect(await everythingStored()).not.toContain("renewed");
});

test("renewed tokens that the disk does not take are used, and stored when there is room again", async () => {
  const put = vi.spyOn(IDBObjectStore.prototype, "put").mockImplementation(() => {
    throw new DOMException("full", "QuotaExceededError");
  });
  await renewSession({ token: "renewed", refresh_token: "its successor" });
  expect(getToken()).toBe("renewed");
  // The row still has the old tokens, so these come from the ones that `renewSession` holds in
  // memory.
  expect(await readSessionTokens()).toEqual({ token: "renewed", refresh_token: "its successor" });

  put.mockRestore();
  const crash = rememberLocalStorage();
  storageReturned$.next();
  // The signal starts the renewal again without returning its promise, so the test has to wait for
  // the write itself.
  await database.ownWritesDone();
  setToken("an older one");
  await crash();
  expect([getToken(), getRefreshToken()]).toEqual(["renewed", "its successor"]);
});

test.each([undefined, "second", "first"])(
  "a crash brings back no former session (signed in since: %s)",
  async (uid) => {
    const crash = rememberLocalStorage();
    await endSession();
    if (uid) await beginSession({ uid, token: "new" });
    // With a group stored, the cursor is not deleted merely because the table is empty; the
    // changed session number has to be the reason. Without a sign-in, this write is refused.
    await createOrUpdateGroups([sampleGroup("fetched-so-far")]);

    expect((await crash()).hasForgottenUser).toBe(uid !== "first");
    expect([getUid(), getToken(), getLastFetchedGroup()]).toEqual([uid, uid && "new", undefined]);
  },
);

test("a session whose key is locked goes on when the key is back", async () => {
  setSealingKey("ab".repeat(32));
  await beginSession({ uid: "first", token: "t" });
  storeDeviceId("bound to the session");
  setSealingKey("cd".repeat(32));
  // The token cannot be unsealed, so nobody is signed in, but the row and the groups stay. The
  // device id is put back after local storage is cleared.
  expect([(await openDatabase()).loss, hasToken()]).toEqual(["key", false]);

  setSealingKey("ab".repeat(32));
  expect((await openDatabase()).loss).toBeUndefined();
  expect([getToken(), getStoredDeviceId()]).toEqual(["t", "bound to the session"]);
  expect(await getGroups()).toHaveLength(1);
});

test("a restart does not skip an awaited approval", async () => {
  const crash = rememberLocalStorage();
  await beginSession({ uid: "first", token: "t" }, { awaitedLoginRequest: "first" });
  await crash();
  // The snapshot is older than the sign-in, so the awaited request can only come from the row. The
  // token is there, but `hasToken` stays false until the approval.
  expect([getToken(), hasToken()]).toEqual(["t", false]);
  await approveSession();
  expect(hasToken()).toBe(true);
});

test("a store that opens empty keeps no cursor", async () => {
  await deleteGroups(["first-group"]);
  await openDatabase();
  // The session is live and its number unchanged. The cursor goes because there are no groups
  // left, and keeping it could make the next fetch skip them.
  expect([hasToken(), getLastFetchedGroup()]).toEqual([true, undefined]);
});
