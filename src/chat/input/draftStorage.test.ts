/*
 * Tests that drafts survive a restart, using the real repositories on an IndexedDB in memory. The
 * first import installs that database, so it must stay ahead of the modules that use it. Each test
 * begins with one group and no drafts, and `restart` plays the end of one run and the start of the
 * next.
 */
import "fake-indexeddb/auto";
import { signInToEmptyDatabase } from "@tests/support/database";
import { sampleGroup, sampleMessage } from "@tests/support/sampleRows";
import { beforeEach, expect, test } from "vitest";
import { createOrUpdateGroups, deleteGroups } from "@/database/repositories/groups";
import { storeUnsentMessage } from "@/database/repositories/messages";
import { closing$, heldWritesDone } from "@/foundation/closing";
import { storeClearing } from "@/services/stores/storeClearing";
import { restoreDraft } from "./draftStorage";
import { changeDraft, getDraft } from "./drafts";

beforeEach(async () => {
  // Also forgets earlier readings. Otherwise `restoreDraft` would return the promise of the former
  // test and read nothing.
  storeClearing.next();
  await signInToEmptyDatabase();
  await createOrUpdateGroups([sampleGroup("club")]);
});

/** Returns what the next start finds. */
async function restart() {
  // Makes `draftStorage` save at once, so that no test has to wait for its delay of 500 ms.
  closing$.next();
  await heldWritesDone();
  // A restart empties the memory as a sign-out does, but not the database.
  storeClearing.next();
  await restoreDraft("club");
  return getDraft("club");
}

test("a sent text ends in the write of its message with its send time, and one that was sent from elsewhere leaves the draft alone", async () => {
  const scheduleAt = new Date(Date.now() + 3_600_000);
  changeDraft("club", { text: "See you at six", scheduleAt });
  await restart();
  await storeUnsentMessage(sampleMessage("club", 0, { id: "shared" }));
  expect(await restart()).toMatchObject({ text: "See you at six", scheduleAt });

  await storeUnsentMessage({ ...sampleMessage("club", 0, { id: "sent" }), endsDraft: true });
  // Not `restart`, because its closing step would save the draft that is still in memory and so
  // bring the sent text back into the database.
  storeClearing.next();
  await restoreDraft("club");
  expect(getDraft("club")).toMatchObject({ text: "", scheduleAt: undefined });
});

test("a text whose send time has passed meanwhile can be sent again", async () => {
  changeDraft("club", { text: "See you at six", scheduleAt: new Date(Date.now() - 1) });
  expect(await restart()).toMatchObject({ text: "See you at six", scheduleAt: undefined });
});

test("letters that are typed before the draft was read follow it", async () => {
  changeDraft("club", { text: "Half a message" });
  await restart();
  storeClearing.next();
  // Not awaited yet, so "more" is already in memory when the stored text arrives. `giveBack` then
  // puts the stored text before it.
  const reading = restoreDraft("club");
  changeDraft("club", { text: "more" });
  await reading;
  expect((await restart()).text).toBe("Half a message\nmore");
});

test("a locked folder's draft waits for its PIN, and ends with its group", async () => {
  changeDraft("club", { text: "Private" });
  await restart();
  await createOrUpdateGroups([{ id: "club", is_lock: true }]);
  // Nothing reaches the memory while the folder is locked, but the stored row must stay as it is:
  // the unlocked restart below finds "Private" again.
  expect((await restart()).text).toBe("");
  await createOrUpdateGroups([{ id: "club", is_lock: false }]);
  expect((await restart()).text).toBe("Private");

  await deleteGroups(["club"]);
  storeClearing.next();
  await restoreDraft("club");
  expect(getDraft("club").text).toBe("");
});
