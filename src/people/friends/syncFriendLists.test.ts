/*
 * Checks how fetched friend lists and pushed friend actions combine in the stored relations. Each
 * test starts with ann as a friend and bo as an open request, and mocks the request for the lists.
 * The tests on timing hold an answer back, change relations or the session meanwhile, and then
 * release it. The assertions look at what is stored and, where it matters, at how often the
 * service was asked.
 */
import { signInToEmptyDatabase } from "@tests/support/database";
import { beforeEach, expect, test, vi } from "vitest";
import { database } from "@/database/database";
import { onTableChange } from "@/database/gate/changes";
import { ProfileModel } from "@/database/records/Profile";
import { ProfileType } from "@/database/records/ProfileType";
import { getUserBy, insertOrUpdateProfiles } from "@/database/repositories/people";
import { type FriendLists, SocialService } from "@/services/api/SocialService";
import { FriendActionType } from "@/services/socket/SocketEventActions";
import { handleFriendAction } from "./handleFriendAction";
import { syncFriendLists } from "./syncFriendLists";

const { FRIEND, INVITATIONS, MY_REQUESTS } = ProfileType;
/**
 * Has all four lists, so an answer built on it counts as complete: whoever is stored but not
 * listed loses the relation.
 */
const NOBODY: FriendLists = { friends: [], invitations: [], requests: [], blocks: [] };

const fetchLists = vi.spyOn(SocialService, "fetchFriendAndRequestList");
const person = (id: string, type: ProfileType) => ({ id, type, user: { id, name: id.toUpperCase() } });

/**
 * Maps ids to types. Profiles without a type are left out, because an ended relation is stored as
 * a profile whose type is null.
 */
async function readRelations() {
  const profiles = await database.table(ProfileModel).toArray();
  return Object.fromEntries(profiles.filter(({ type }) => type).map(({ id, type }) => [id, type]));
}

/**
 * A promise runs its executor at once, so `release` is already the real resolver when it is
 * returned. Only the next request gets this promise.
 */
function holdNextAnswer() {
  let release: (lists: FriendLists) => void = () => {};
  fetchLists.mockReturnValueOnce(new Promise((resolve) => (release = resolve)));
  return release;
}

beforeEach(async () => {
  // Also drops the call count and unused one-time answers, which would otherwise leak into the
  // next test.
  fetchLists.mockReset();
  await signInToEmptyDatabase();
  await insertOrUpdateProfiles([person("ann", FRIEND), person("bo", MY_REQUESTS)]);
});

test.each<[string, FriendLists | Error, object]>([
  [
    "a complete answer ends the relations that it lacks",
    { ...NOBODY, friends: [person("bo", FRIEND)] },
    { bo: FRIEND },
  ],
  ["an answer with a list missing ends none", { friends: [person("bo", FRIEND)] }, { ann: FRIEND, bo: FRIEND }],
  ["a failure changes nothing", new Error("refused"), { ann: FRIEND, bo: MY_REQUESTS }],
])("%s", async (_, answer, relations) => {
  // The rejection is created inside the call, so that no promise fails before there is someone to
  // handle it.
  fetchLists.mockImplementation(() => (answer instanceof Error ? Promise.reject(answer) : Promise.resolve(answer)));
  await syncFriendLists();
  expect(await readRelations()).toEqual(relations);
});

test("an answer that was under way does not undo pushed actions, and is asked for once more", async () => {
  const release = holdNextAnswer();
  // Applies to the requests after the held one. As they all fail, the expected relations can only
  // come from the held answer and the two actions.
  fetchLists.mockRejectedValue(new Error("offline"));
  const ended = Promise.all([
    syncFriendLists(),
    handleFriendAction({ action: FriendActionType.FRIEND_ADD_REQUEST, from_user: "cy" }),
    handleFriendAction({ action: FriendActionType.FRIEND_DELETE_RELATIONSHIP, from_user: "ann" }),
  ]);
  // The answer still lists ann, but her relation was deleted meanwhile, so her entry is skipped.
  // It lacks cy, whose newer request must survive. Only bo is unchanged and is taken from the
  // answer.
  release({ ...NOBODY, friends: [person("ann", FRIEND)], requests: [person("bo", MY_REQUESTS)] });
  await ended;

  expect(await readRelations()).toEqual({ bo: MY_REQUESTS, cy: INVITATIONS });
  // The held request and one more: several changes during a pending answer lead to a single
  // repetition.
  expect(fetchLists).toHaveBeenCalledTimes(2);
});

test("only the profiles that differ are written, be it in their user alone", async () => {
  const dated = { ...person("cy", FRIEND), friendship: { nickname: "C" }, updated_at: "2026-01-02T03:04:05Z" };
  await insertOrUpdateProfiles([dated]);
  // Same relation as stored, but with a picture, so that only the user part differs.
  const pictured = { ...person("ann", FRIEND), user: { id: "ann", name: "ANN", avatar: "new.png" } };
  fetchLists.mockResolvedValue({ ...NOBODY, friends: [pictured, dated, person("bo", FRIEND)] });

  const written: string[] = [];
  // A change is either "all" or a collection keyed by id. Recording "all" as well makes the
  // assertion fail if the whole table is reported.
  const stop = onTableChange(ProfileModel, (change) => written.push(...(change === "all" ? [change] : change.keys())));
  await syncFriendLists();
  stop();
  // bo turns from a request into a friend and ann gets a picture, while cy equals the stored row.
  // Sorted, because the order of writing is not under test.
  expect(written.sort()).toEqual(["ann", "bo"]);
});

test("a stranger who sends a request gets a name", async () => {
  fetchLists.mockResolvedValue({ ...NOBODY, invitations: [person("cy", INVITATIONS)] });
  await handleFriendAction({ action: FriendActionType.FRIEND_ADD_REQUEST, from_user: "cy" });
  expect(await getUserBy("cy")).toMatchObject({ name: "CY" });
});

test("each answer is used while other relations change, and an event that tells nothing new asks for none", async () => {
  const release = holdNextAnswer();
  const lists = { ...NOBODY, friends: [person("ann", FRIEND)], invitations: [person("cy", INVITATIONS)] };
  const invite = { action: FriendActionType.FRIEND_ADD_REQUEST, from_user: "cy" };
  const asked = handleFriendAction(invite);
  // The first request must be under way before bo accepts. Otherwise the acceptance would not come
  // during that read, and the case under test would not arise.
  await expect.poll(() => fetchLists.mock.calls.length).toBe(1);
  const releaseNext = holdNextAnswer();
  const askedAgain = handleFriendAction({ action: FriendActionType.FRIEND_ACCEPT_REQUEST, from_user: "bo" });
  await expect.poll(readRelations).toEqual({ ann: FRIEND, bo: FRIEND, cy: INVITATIONS });
  // This answer does not list bo, who became a friend after it was asked for, so bo has to stay.
  // The name of cy is stored although the second answer is still held.
  release(lists);
  await expect.poll(() => getUserBy("cy").catch(() => undefined)).toMatchObject({ name: "CY" });
  expect(await readRelations()).toEqual({ ann: FRIEND, bo: FRIEND, cy: INVITATIONS });

  releaseNext({ ...lists, friends: [person("ann", FRIEND), person("bo", FRIEND)] });
  await Promise.all([asked, askedAgain]);
  // Neither the repeated request of cy nor the follow by dee may raise the count above the two
  // requests already made.
  await handleFriendAction(invite);
  await handleFriendAction({ action: FriendActionType.FRIEND_FOLLOW, from_user: "dee" });
  expect(fetchLists).toHaveBeenCalledTimes(2);
});

test("the former user's answer neither holds up nor reaches the next user", async () => {
  const release = holdNextAnswer();
  const former = syncFriendLists();
  await signInToEmptyDatabase("next");
  fetchLists.mockResolvedValue({ ...NOBODY, friends: [person("dee", FRIEND)] });
  // Must end while the former answer is still held. If it joined the former user's run, the test
  // would hang here.
  await syncFriendLists();
  release({ ...NOBODY, friends: [person("ann", FRIEND)] });
  await former;

  expect(await readRelations()).toEqual({ dee: FRIEND });
});
