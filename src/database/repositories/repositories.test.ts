/*
 * Checks what the repositories of groups, members, people, posts and messages do to one another's
 * rows, and what survives when a partial or late record arrives. The tests write through the
 * exported functions, often several times in a fixed order, and then compare the stored rows. That
 * order is the point in most of them: a full record comes first and a poorer or older one after
 * it, or the reverse. The last two tests hold observers open and expect them to follow the writes.
 */
import { signInToEmptyDatabase } from "@tests/support/database";
import { sampleGroup, sampleMember, sampleMessage } from "@tests/support/sampleRows";
import { beforeEach, expect, onTestFinished, test } from "vitest";
import { database } from "@/database/database";
import { observeAllMessages, observePost } from "@/database/observation/observations";
import type { GroupMemberPatch } from "@/database/records/GroupMember";
import { GroupType } from "@/database/records/GroupType";
import { MemberRole } from "@/database/records/MemberRole";
import { ProfileModel } from "@/database/records/Profile";
import { ProfileType } from "@/database/records/ProfileType";
import { getMemberDisplayName } from "@/database/records/personNames";
import { getLastFetchMessage, setLastFetchMessage } from "@/foundation/storage/cursors";
import {
  createOrUpdateCategories,
  createOrUpdateEvents,
  deleteCategories,
  deleteEvents,
  deleteMultipleEvents,
  getEvents,
} from "./boards";
import {
  clearGroupUnread,
  createOrUpdateGroups,
  deleteGroups,
  getGroup,
  getGroupById,
  markAsReadAllMessages,
  updateLatestMessage,
} from "./groups";
import { createOrUpdateMember, getGroupMember, getGroupMemberByIds, updateMemberSeenMessage } from "./members";
import { getMessage, getMessageById, hasStoredMessages } from "./messageQueries";
import { createOrUpdateMessages } from "./messages";
import { getUserBy, getUserByIds, insertOrUpdateProfiles, updateFriendRelationships } from "./people";

// The user id matters: the member "me" is the user's own in the groups below, and decides the role
// and the name of a one-to-one chat.
beforeEach(() => signInToEmptyDatabase("me"));

test("a new one-to-one chat has its name, search text, role and members, and a patch keeps them", async () => {
  // The friend is the owner, so the expected role "MEMBER" can only come from the user's own
  // member row.
  const friend = sampleMember("g", "dan", { friend_ship: { nickname: "Đặng" }, role: MemberRole.OWNER });
  const members = [sampleMember("g", "me"), sampleMember("g", "left", { is_active: false }), friend];
  await createOrUpdateGroups([sampleGroup("g", 0, { group_type: GroupType.PERSONAL, members })]);
  // The first patch lacks the members, the second the group's type. Neither may undo what was
  // worked out when the chat was created.
  await createOrUpdateGroups([{ id: "g", is_lock: true }]);
  await createOrUpdateGroups([{ id: "g", members }]);

  expect(await getGroup("g")).toMatchObject({
    display_name: "Đặng",
    search_origin_group: "dang",
    role: "MEMBER",
    is_lock: true,
    avatar_members: [{ member_id: "dan" }, { member_id: "me" }],
  });
  // The nickname came with the member's record and must also reach the row of the person.
  expect(await getUserBy("dan")).toMatchObject({ nick_name: "Đặng" });
});

test("a group's row holds four of its members, and an odd member is left out without the group", async () => {
  const sound = ["a", "b", "c", "d", "e", "f"].map((id) => sampleMember("g", id));
  // The cast lets null and a plain string through the type check, as a faulty answer might contain
  // them.
  const members = [null, "text", ...sound] as GroupMemberPatch[];
  expect(await createOrUpdateGroups([sampleGroup("g", 0, { name: "", members })])).toBe(true);

  const group = await getGroupById("g");
  expect(group.display_name).toBe("a, b, c");
  // Counts the key in the whole serialized row, so a further copy of the members in another column
  // would be noticed too. The name uses the first three of them.
  expect(JSON.stringify(group).match(/"member_id"/g)).toHaveLength(4);
  // The sixth member is not in the group's row but still has a row of its own.
  expect(await getGroupMemberByIds("g", ["a", "f"])).toHaveLength(2);
});

test("the default group is created on top, and moves when it is told to", async () => {
  const group = sampleGroup("g", 0, { is_default: true });
  await createOrUpdateGroups([group]);
  expect((await getGroupById("g")).pinned).toBe(0);
  // The same record again. This time it meets a stored row, so the place on top given at creation
  // is no longer forced, and `pinned` goes from 0 to -1.
  await createOrUpdateGroups([group]);
  expect((await getGroupById("g")).pinned).toBe(-1);
});

test("a group that is left takes its messages and its cursor along, and no other's", async () => {
  await createOrUpdateGroups([sampleGroup("left"), sampleGroup("kept")]);
  // Number 0 is the number of unsent messages. They have to go with the group as well.
  await createOrUpdateMessages([sampleMessage("left", 1), sampleMessage("left", 0), sampleMessage("kept", 1)]);
  for (const groupId of ["left", "kept"]) setLastFetchMessage(groupId, 5);

  expect(await deleteGroups(["left"])).toBe(true);
  expect([await getMessage("left"), getLastFetchMessage("left")]).toEqual([[], undefined]);
  expect([await hasStoredMessages("kept"), getLastFetchMessage("kept")]).toEqual([true, 5]);
});

test("nothing that comes late lowers a mark or puts an older message into the chat list", async () => {
  const stale = sampleGroup("g", 0, { latest_seen: 2, members: [sampleMember("g", "ann", { latest_seen: 2 })] });
  await createOrUpdateGroups([stale]);
  // The higher number comes first, so the round with 4 plays the late arrival: message 5 after
  // message 10, and the mark 4 after the mark 9.
  for (const number of [9, 4]) {
    await updateLatestMessage("g", sampleMessage("g", number + 1), false);
    await clearGroupUnread("g", number);
    await updateMemberSeenMessage("g", "ann", number);
  }
  // The group's record with its old marks of 2 comes once more, after everything else, and must
  // lower neither the group's mark nor the member's.
  await createOrUpdateGroups([stale]);

  const group = { latest_seen: 9, current_message_id: 10, latest_message: { id: "g/10" } };
  expect(await getGroup("g")).toMatchObject(group);
  // Only the seen mark was reported. What has been seen has also been received, so both stand at
  // 9.
  expect(await getGroupMember("g", "ann")).toMatchObject([{ latest_seen: 9, latest_received: 9 }]);

  // Raises the mark to the number of the latest message, from 9 to 10.
  await markAsReadAllMessages();
  expect((await getGroupById("g")).latest_seen).toBe(10);
});

test("a member of an open chat is stored under their profile and keeps their account through a patch", async () => {
  await createOrUpdateMember([sampleMember("g", "ann", { profile_id: "mask", group_role: { id: "r" } })]);
  // Names the row by its id and gives the profile, but neither the account nor the role. Both must
  // be kept from the first record.
  await createOrUpdateMember([{ id: "g_ann", profile_id: "mask", is_isolated: true }]);
  // Uses the account "ann", although the row is now stored under "mask". The mark must still
  // arrive there.
  await updateMemberSeenMessage("g", "ann", 3);

  const member = { member_id: "mask", original_id: "ann", group_role_id: "r", is_isolated: true, latest_seen: 3 };
  expect(await getGroupMember("g", "mask")).toMatchObject([member]);
  // The id belongs to a stored row, but to one of group "g", so the search in another group must
  // find nothing.
  expect(await getGroupMember("other", "g_ann")).toEqual([]);
  // A single result shows that no separate person was stored under the account.
  expect(await getUserByIds(["mask", "ann"])).toMatchObject([{ id: "mask", original_id: "ann" }]);
});

test("the card of an anonymous profile leaves its account and its mark as the member row gave them", async () => {
  const user = { id: "mask", name: "Heron", is_default: false };
  await createOrUpdateMember([sampleMember("g", "me", { profile_id: "mask", user })]);
  // From this card alone, `userOf` would set `original_id` to "mask". The stored `is_default` is
  // false, so `userRules` drops both fields and only the name changes to "Crane".
  await insertOrUpdateProfiles([{ id: "mask", user: { ...user, name: "Crane", is_default: true } }]);
  expect(await getUserBy("mask")).toMatchObject({ name: "Crane", original_id: "me", is_default: false });
});

test("the digest of an entrance password is not stored, whichever record carries the group", async () => {
  const group = { id: "g", group_type: GroupType.OPEN_CHAT, settings: { is_has_password: true, password: "digest" } };
  // Carries the group inside the content of a message. The digest thus arrives by three ways: in
  // the group itself, in a message and in a post.
  const line = sampleMessage("g", 2, { content: { data: { group } } });
  await createOrUpdateGroups([{ ...group, latest_message: line }]);
  await createOrUpdateMessages([line]);
  await createOrUpdateEvents([{ id: "post", group_id: "g", group }]);

  for (const row of [await getGroup("g"), await getMessageById(line.id), await getEvents("g")]) {
    // Makes sure that the settings were stored at all. Otherwise the next check would also pass
    // for a row that had lost them.
    expect(JSON.stringify(row)).toContain("is_has_password");
    expect(JSON.stringify(row)).not.toContain("digest");
  }
});

test("a profile that began as a bare relation is completed, and a new nickname keeps its letter", async () => {
  // Has no name, so the search text stays empty. `profileRules` takes this as a sign that the
  // letter is still open, and the next record sets it to "E".
  await insertOrUpdateProfiles([{ id: "em", type: ProfileType.INVITATIONS }]);
  await insertOrUpdateProfiles([{ id: "em", user: { id: "em", name: "Émile" } }]);
  // The search text becomes "zed", but the letter stays "E" because a search text was already
  // stored.
  await insertOrUpdateProfiles([{ id: "em", friendship: { nickname: "Zed" } }]);
  await updateFriendRelationships("em", ProfileType.FRIEND);

  const profile = { user_id: "em", first_character: "E", search_name: "zed", type: "FRIEND" };
  expect(await database.table(ProfileModel).toArray()).toMatchObject([profile]);
});

test("a nickname ends with the friendship, also in the names of chats, and not because a record lacks it", async () => {
  const ben = { id: "ben", type: ProfileType.FRIEND, user: { id: "ben", name: "Ben Carter" } };
  const members = [sampleMember("g", "me"), sampleMember("g", "ben", { friend_ship: { nickname: "Tennis" } })];
  await insertOrUpdateProfiles([{ ...ben, friendship: { nickname: "Tennis" } }]);
  await createOrUpdateGroups([
    sampleGroup("g", 0, { group_type: GroupType.PERSONAL, members }),
    sampleGroup("h", 0, { members: [sampleMember("h", "ann"), { ...members[1], id: "h_ben", group_id: "h" }] }),
    sampleGroup("i", 0, { name: "Tennis", members: [{ ...members[1], id: "i_ben", group_id: "i" }] }),
  ]);
  // Gathers the places where the nickname can show: the names of the three chats, the member's
  // displayed name and the profile's search text.
  const names = async () => {
    const groups = await Promise.all(["g", "h", "i"].map(getGroupById));
    const [member] = await getGroupMember("g", "ben");
    const [profile] = await database.table(ProfileModel).toArray();
    const own = [getMemberDisplayName({ ...member, user: await getUserBy("ben") }), profile?.search_name];
    return [...groups.map(({ display_name }) => display_name), ...own];
  };

  // Neither record ends the friendship: one says FRIEND, the other gives no relation. The nickname
  // therefore stays in the chats, while the search text is computed from the record alone and
  // becomes "ben carter".
  await insertOrUpdateProfiles([ben, { id: "ben", user: ben.user }]);
  expect(await names()).toEqual(["Tennis", "ann, Tennis", "Tennis", "Tennis", "ben carter"]);
  // Null differs from a missing relation. It counts as no friend, so `withoutFormerNicknames`
  // removes the nickname, also from chat names that were built from members.
  await updateFriendRelationships("ben", null);
  expect(await names()).toEqual(["Ben Carter", "ann, Ben Carter", "Tennis", "Ben Carter", "ben carter"]);
});

test("a board loses the posts that are no longer listed, down to the last, and those of a deleted category", async () => {
  const post = (id: string, group_id: string, category: string) => ({ id, group_id, category: { id: category } });
  const idsIn = async (groupId: string) => (await getEvents(groupId)).map(({ id }) => id);
  await createOrUpdateCategories([{ id: "news" }]);
  await createOrUpdateEvents([post("1", "a", "x"), post("2", "a", "x"), post("3", "b", "news"), post("4", "b", "x")]);

  // The list names the posts that remain, not those to delete. Post 1 goes because it is missing
  // from it.
  await deleteMultipleEvents([{ id: "2" }], "a");
  expect(await idsIn("a")).toEqual(["2"]);
  // An empty list is a valid answer and clears the board, instead of being passed over as nothing
  // to do.
  await deleteMultipleEvents([], "a");
  await deleteCategories(["news"]);
  // Post 4 shares the board with post 3 but has another category, so it stays.
  expect([await idsIn("a"), await idsIn("b")]).toEqual([[], ["4"]]);
});

test("a post keeps its time and category through a patch, and its observer follows it to its end", async () => {
  const post = observePost("1");
  onTestFinished(post.subscribe(() => {}));
  await createOrUpdateEvents([{ id: "1", group_id: "a", created_at: "2025-01-02T03:04:05", category: { id: "news" } }]);
  await createOrUpdateEvents([{ id: "1", comment_count: 2 }]);
  // The time was given without a zone, which JavaScript would read as local time. The stored
  // number has to be the one for UTC.
  const patched = { created_at: Date.UTC(2025, 0, 2, 3, 4, 5), category_id: "news", comment_count: 2 };
  await expect.poll(post.get).toMatchObject([patched]);

  await deleteEvents(["1"]);
  // Read at once, without polling: the observer must already know of the deletion when the write
  // has resolved.
  expect(post.get()).toEqual([]);
});

test("a search over all groups finds what is stored and what comes", async () => {
  await createOrUpdateMessages([sampleMessage("a", 1), sampleMessage("a", 2)]);
  // No group is given, so messages of a group that is stored only later have to turn up as well.
  const found = observeAllMessages({ textSearch: " MESSAGE 1" });
  onTestFinished(found.subscribe(() => {}));
  // The first result is loaded asynchronously and has to be awaited. After that, the write to
  // group "b" must show without polling.
  await expect.poll(found.get).toMatchObject([{ id: "a/1" }]);
  await createOrUpdateMessages([sampleMessage("b", 1), sampleMessage("b", 2)]);
  expect(found.get()).toMatchObject([{ id: "a/1" }, { id: "b/1" }]);
});
