/*
 * Runs the friend operations against a steerable service and the local database, and checks the
 * returned value, the stored record and the message shown. Before each test, mina signs in and the
 * lists are synced, so there are relations to change. Where the list request is dropped, the
 * stored relation can only come from the operation itself.
 */
import "@tests/support/english";
import { daniel, mina, minh } from "@local/service/sample/samplePeople";
import { setUpClientSession } from "@tests/support/clientSession";
import { beforeEach, expect, test, vi } from "vitest";
import { database } from "@/database/database";
import { ProfileModel } from "@/database/records/Profile";
import { UserModel } from "@/database/records/User";
import { heldWorkDone } from "@/foundation/closing";
import { showAlert } from "@/kit/dialogs/showAlert";
import { hideToast, useToast } from "@/kit/feedback/toasts";
import { syncUserProfile } from "@/people/profile/syncUserProfile";
import { addFriendRequest, blockFriend, cancelRequestAddFriend, changeNickName, deleteFriend } from "./friendActions";
import { syncFriendLists } from "./syncFriendLists";

vi.mock("@/kit/dialogs/showAlert");

const LISTS = "friend/friend-and-request-list";
const client = setUpClientSession();
const stored = (id: string) => database.table(ProfileModel).get(id);
/**
 * toEqual treats an undefined property as absent, so expecting only a toast also proves that there
 * was no alert, and the reverse.
 */
const shown = () => ({ toast: useToast.getState()?.text, alert: vi.mocked(showAlert).mock.lastCall?.[0].message });

beforeEach(async () => {
  // The mock's calls and the toast outlive a test, so leftovers would show up in the next one.
  vi.mocked(showAlert).mockClear();
  hideToast();
  await client.signIn(mina.id);
  await syncFriendLists();
});

test("an empty answer is a success: the relation is written, whatever becomes of the lists", async () => {
  await addFriendRequest({ uid: minh.id });
  await syncFriendLists();
  client.steer.answer("friend/cancel", undefined);
  // Each operation ends by syncing the lists. Without this, that sync could supply the relation
  // and hide a missing write.
  client.steer.drop(LISTS, { times: Infinity });

  expect(await cancelRequestAddFriend({ uid: minh.id })).toBe(true);
  expect((await stored(minh.id))?.type).toBe("");
  expect(shown()).toEqual({ toast: "Friend request canceled successfully!" });
});

test("a lost answer is told in an alert, and the lists bring what the service did", async () => {
  // The service does block the person, but its answer is lost. The operation therefore returns
  // false and skips its own write.
  client.steer.drop("friend/block", { afterActing: true });
  expect(await blockFriend({ uid: daniel.id })).toBe(false);
  expect(shown()).toEqual({ alert: expect.stringMatching(/connect/i) });
  // Polled, because the operation starts the list sync without waiting for it.
  await expect.poll(async () => (await stored(daniel.id))?.type).toBe("BLOCK");
});

test("a classification is stored only when the service has taken it, for which a closing window waits", async () => {
  const profile = { ...ProfileModel.toRow({ ...(await stored(daniel.id)), id: daniel.id }) };
  // The operation takes the person's id from `user`, so the record needs its user beside it.
  const friend = { ...profile, user: await database.table(UserModel).get(daniel.id) };
  client.steer.drop(LISTS, { times: Infinity });
  client.steer.fail("friend/update", { code: 400, message: "Not now." });

  await changeNickName(friend, "FAMILY");
  expect(shown()).toEqual({ toast: "Not now." });
  expect((await stored(daniel.id))?.friendship).toEqual(profile.friendship);

  // Another device has added a type since.
  client.steer.as(mina.id).post("/social/v1/friend/update", { uid: daniel.id, relationship: "WORK" });
  const change = changeNickName(friend, "FAMILY_COMPANY");
  // The change is deliberately not awaited yet: waiting for the held work alone must be enough for
  // the update to have been sent.
  await heldWorkDone();
  // The two chosen types, followed by the one that only the service knew.
  const relationship = "FAMILY_COMPANY_WORK";
  expect(client.steer.requests("friend/update").at(-1)?.body).toMatchObject({ relationship });
  await change;
  expect((await stored(daniel.id))?.friendship).toEqual({ ...profile.friendship, relationship });
});

test("nothing is sent for nobody", async () => {
  expect(await deleteFriend({ uid: undefined })).toBe(false);
  expect(client.steer.requests("friend/delete")).toEqual([]);
});

test("a profile that was under way does not undo a block", async () => {
  client.steer.drop(LISTS, { times: Infinity });
  // Fixes the order: the profile request reaches the service first, the block is completed, and
  // only then does the older answer arrive.
  const held = client.steer.hold("account/profile");
  const synced = syncUserProfile(daniel.id);
  await held.arrived;
  await blockFriend({ uid: daniel.id });
  held.release();

  expect((await synced)?.type).toBe("BLOCK");
  expect((await stored(daniel.id))?.type).toBe("BLOCK");
});
