/*
 * Renders the database hooks against a real store and checks what they return after writes made
 * through the repositories. A test stores sample rows, renders a hook, waits for its first result,
 * then writes again inside `act` and compares. Many checks concern object identity, because an
 * unchanged object is what spares components a new rendering. The signed-in user is "me", and the
 * database is emptied before each test.
 */
import { act, renderHook, waitFor } from "@testing-library/react";
import { signInToEmptyDatabase } from "@tests/support/database";
import { sampleGroup, sampleMember, sampleMessage } from "@tests/support/sampleRows";
import { StrictMode } from "react";
import { beforeEach, expect, test, vi } from "vitest";
import { ChannelId } from "@/database/records/ChannelId";
import { GroupType } from "@/database/records/GroupType";
import { MemberRole } from "@/database/records/MemberRole";
import { MessageType } from "@/database/records/MessageType";
import { clearGroupUnread, createOrUpdateGroups } from "@/database/repositories/groups";
import { createOrUpdateMember, updateGroupMemberRole, updateMemberSeenMessage } from "@/database/repositories/members";
import { createOrUpdateMessages } from "@/database/repositories/messages";
import { insertOrUpdateProfiles, insertOrUpdateUsers } from "@/database/repositories/people";
import { useGroup } from "./useGroup";
import { useGroupList } from "./useGroupList";
import { useGroupMembers, useRoster } from "./useGroupMembers";
import { useMessagesByGroupId } from "./useMessagesByGroupId";
import { profileRefresh, useProfile } from "./useProfile";

const idsOf = (rows: readonly { id: string }[]) => rows.map((row) => row.id);

beforeEach(() => signInToEmptyDatabase("me"));

test("the group list shows the newest and the pinned first, then all, and follows writes and the next user", async () => {
  // The second argument orders the groups by activity, so g39 is the most recent and g0 the
  // oldest.
  const groups = Array.from({ length: 40 }, (_, minute) => sampleGroup(`g${minute}`, minute, { name: "Hikers" }));
  await createOrUpdateGroups([...groups, { id: "g0", pinned: 1 }]);
  // Collects each length that was rendered while not loading. A set ignores repeated renderings,
  // which `StrictMode` adds, but keeps the order of first appearance.
  const lengths = new Set<number>();
  const { result } = renderHook(
    () => {
      // The space and the capitals are deliberate: the search text has to be normalized before it
      // matches "Hikers".
      const list = useGroupList({ folderId: ChannelId.CHANNEL_DEFAULT, needSortByPinned: true, textSearch: " HIKE" });
      if (!list.isLoading) lengths.add(list.groups.length);
      return list.groups;
    },
    { wrapper: StrictMode },
  );
  // The list grows in a single step, from a first part of 21 groups to all 40.
  await waitFor(() => expect([...lengths]).toEqual([21, 40]));

  await act(() =>
    createOrUpdateGroups([
      sampleGroup("g5", 99),
      { id: "g39", is_hidden: true },
      { id: "g38", group_type: GroupType.OPEN_CHAT },
    ]),
  );
  // g5 is now the most recent. g0 keeps its pinned position 1, right behind it, although it is the
  // oldest. g39 is hidden and g38 has left the default tab as an open chat, so g37 follows.
  expect(idsOf(result.current).slice(0, 3)).toEqual(["g5", "g0", "g37"]);

  await act(() => signInToEmptyDatabase("next"));
  // Checked without waiting, because the previous user's groups must be gone as soon as the next
  // one is signed in.
  expect(result.current).toEqual([]);
  await act(() => createOrUpdateGroups([sampleGroup("theirs", 0, { name: "Hikers" })]));
  await waitFor(() => expect(idsOf(result.current)).toEqual(["theirs"]));
});

test("a group is the same object until it changes, and a missing one is reported unless one stands in", async () => {
  const onMissing = vi.fn();
  const drafted = renderHook(() => useGroup("g", { id: "g", name: "Draft" }, onMissing));
  const { result } = renderHook(() => useGroup("g", undefined, onMissing));
  await waitFor(() => expect(onMissing).toHaveBeenCalledOnce());
  expect(drafted.result.current?.name).toBe("Draft");

  await act(() => createOrUpdateGroups([sampleGroup("g", 0, { name: "Stored", latest_seen: 3 })]));
  const held = result.current;
  // The group is already seen up to 3, so this changes nothing and the held object has to survive.
  await act(() => clearGroupUnread("g", 3));
  expect(result.current).toBe(held);
  expect(drafted.result.current?.name).toBe("Stored");
});

test("a seen mark changes one member and reads no user", async () => {
  await createOrUpdateMember([sampleMember("g", "ann"), sampleMember("g", "bob", { user: null })]);
  const { result } = renderHook(() => useGroupMembers("g"));
  await waitFor(() => expect(result.current).toMatchObject([{ user: { name: "ann" } }, { user: null }]));

  const [, bob] = result.current;
  // The spy records the object store on which each `get` is called as its context, so the store's
  // name tells which table was read.
  const get = vi.spyOn(IDBObjectStore.prototype, "get");
  await act(() => updateMemberSeenMessage("g", "ann", 4));
  expect(result.current[0]?.latest_seen).toBe(4);
  // Only ann's row was replaced. Bob's is still the same object.
  expect(result.current[1]).toBe(bob);
  expect(get.mock.contexts).not.toContainEqual(expect.objectContaining({ name: "users" }));
  // The prototype is shared by the whole file, so the spy must not outlive this test.
  get.mockRestore();
});

test("the roster stays the same list through a seen mark, and follows roles, names and newcomers", async () => {
  await createOrUpdateMember([sampleMember("g", "ann")]);
  const { result } = renderHook(() => useRoster("g"));
  await waitFor(() => expect(result.current).toHaveLength(1));

  const held = result.current;
  await act(() => updateMemberSeenMessage("g", "ann", 4));
  expect(result.current).toBe(held);

  await act(() => updateGroupMemberRole("g", "ann", MemberRole.ADMIN));
  // The new role arrives, but the seen mark of 4 that was stored before does not: the roster shows
  // null in its place.
  expect(result.current).toMatchObject([{ role: MemberRole.ADMIN, latest_seen: null }]);
  await act(() => insertOrUpdateUsers([{ id: "ann", name: "Anna" }]));
  await act(() => createOrUpdateMember([sampleMember("g", "bob")]));
  await waitFor(() => expect(result.current.map(({ user }) => user?.name)).toEqual(["Anna", "bob"]));
});

test("a member's messages come with mentions, answers and what they quote, each once", async () => {
  const quoting = (message_id: number, creator_id: string) => ({ quoteMessage: { message_id, creator_id } });
  // Seen from "bo": 2 is his own, 3 quotes him and 4 mentions him. 1 is there only because 2
  // quotes it. 5 mentions "bob", which must not match by its beginning, and 6 is an event, which
  // is not listed even though he created it.
  await createOrUpdateMessages([
    sampleMessage("g", 1),
    sampleMessage("g", 2, { creator_id: "bo", content: quoting(1, "ann") }),
    sampleMessage("g", 3, { content: quoting(2, "bo") }),
    sampleMessage("g", 4, { mentions: ["bo"] }),
    sampleMessage("g", 5, { mentions: ["bob"] }),
    sampleMessage("g", 6, { creator_id: "bo", type: MessageType.EVENT }),
  ]);
  const { result } = renderHook(() => useMessagesByGroupId({ groupId: "g", creator: "bo" }));
  expect(result.current.isLoading).toBe(true);
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  // 2 qualifies twice, as his own message and as the one that 3 quotes, but appears once.
  expect(idsOf(result.current.messages)).toEqual(["g/4", "g/3", "g/2", "g/1"]);
});

test("a profile follows its user, and is never that of the person shown before", async () => {
  await insertOrUpdateProfiles([{ id: "ann", user: { id: "ann", name: "Ann" } }]);
  const refresh = vi.fn(async (_userId: string) => {});
  profileRefresh.fill(refresh);
  const { result, rerender } = renderHook((userId: string) => useProfile(userId), { initialProps: "ann" });
  await waitFor(() => expect(result.current.profile?.user?.name).toBe("Ann"));

  await act(() => insertOrUpdateUsers([{ id: "ann", name: "Anna" }]));
  expect(result.current.profile?.user?.name).toBe("Anna");
  // Sets the profile by hand, without a write to the database.
  act(() => result.current.setProfile({ id: "ann", email: "ann@a.test" }));
  expect(result.current.profile?.email).toBe("ann@a.test");

  // The same hook instance goes on with another user. Ann's profile must disappear in this very
  // rendering, not only once the stranger has been looked up.
  rerender("stranger");
  expect(result.current).toMatchObject({ profile: undefined, isLoading: true });
  await waitFor(() => expect(result.current).toMatchObject({ profile: undefined, isLoading: false }));
  // One refresh for each person shown. Neither the new name nor `setProfile` caused another.
  expect(refresh.mock.calls).toEqual([["ann"], ["stranger"]]);
});

// Options and the ids expected for them, the most recent first. For badges, the default tab also
// holds the user's own folder, but no open chat. In the last case "open" is the most recent, yet
// the condition applies before the limit, so "memo" is the one that remains. The `query` array is
// created once here and therefore stays the same through all renderings.
test.each<[Parameters<typeof useGroupList>[0], string[]]>([
  [{ folderId: ChannelId.CHANNEL_DEFAULT, isBadgeCalculate: true }, ["memo", "club"]],
  [{ folderId: ChannelId.OPEN_CHAT, isBadgeCalculate: true }, ["open"]],
  [{ group_type: GroupType.MYSELF_FOLDER }, ["memo"]],
  [{ query: [({ id }) => id !== "open"], limit: 1 }, ["memo"]],
])("the group list with %j holds %j", async (options, ids) => {
  await createOrUpdateGroups([
    sampleGroup("club", 1),
    sampleGroup("memo", 2, { group_type: GroupType.MYSELF_FOLDER }),
    sampleGroup("open", 3, { group_type: GroupType.OPEN_CHAT }),
  ]);
  const { result } = renderHook(() => useGroupList(options));
  await waitFor(() => expect(idsOf(result.current.groups)).toEqual(ids));
});

test("a group list that was set by hand stands until a stored group changes", async () => {
  await createOrUpdateGroups([sampleGroup("club", 1), sampleGroup("hike", 2)]);
  const { result } = renderHook(() => useGroupList());
  await waitFor(() => expect(idsOf(result.current.groups)).toEqual(["hike", "club"]));

  // Drops "hike" from the shown list only. Both groups remain stored.
  act(() => result.current.setGroupList(result.current.groups.slice(1)));
  expect(idsOf(result.current.groups)).toEqual(["club"]);
  // This makes "club" the most recent. The stored list is a new one now, so the list set by hand
  // gives way and "hike" is back, in second place.
  await act(() => createOrUpdateGroups([sampleGroup("club", 3)]));
  expect(idsOf(result.current.groups)).toEqual(["club", "hike"]);
});
