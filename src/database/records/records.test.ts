/*
 * Checks the pure rules of the records as tables of input and expected result: names, unread
 * counts, tabs, order and message building. No database is opened; the shared state is the
 * signed-in uid, which decides who counts as "me" in the names. Where a function needs a full row,
 * `GroupModel.toRow` makes one from the few fields that matter to the case.
 */
import { beforeAll, expect, test } from "vitest";
import { AccountKind } from "@/formats/AccountKind";
import { setUid } from "@/foundation/storage/session";
import { ChannelId } from "./ChannelId";
import { GroupModel, type GroupPatch } from "./Group";
import { GroupType } from "./GroupType";
import { getGroupUnreadCount } from "./getGroupUnreadCount";
import { getGroupDisplayName } from "./groupNames";
import { placePinnedGroups } from "./groupOrder";
import { isGroupInTab } from "./isGroupInTab";
import { MemberRole } from "./MemberRole";
import { MessageModel } from "./Message";
import { sortMessagesById } from "./messageOrder";
import { EventType } from "./PlannerItem";
import { getUserDisplayName } from "./personNames";

// Runs before the first test but after the tables below are built, so these may hold plain data
// but no result that depends on the uid.
beforeAll(() => setUid("me"));

// The second to fourth cases differ only in `isReply`: undefined keeps the own name, while false
// and true each choose a different wording. The blank `nick_name` shows that a space counts as
// empty.
test.each([
  [{ name: "Ann" }, undefined, "Unknown name"],
  [{ id: "mask", original_id: "me", name: "Ann" }, undefined, "Ann"],
  [{ id: "mask", original_id: "me", name: "Ann" }, false, "Me"],
  [{ id: "mask", original_id: "me", name: "Ann" }, true, "Reply to Me"],
  [{ id: "mask", is_default: false, name: "Fox", nick_name: "Annie" }, undefined, "Fox"],
  [{ id: "ann", nick_name: " ", contact_name: "Ann Lee", name: "Ann" }, undefined, "Ann Lee"],
  [{ id: "ann", acc_type: AccountKind.anonymous }, undefined, "Non-member"],
  [{ id: "ann" }, undefined, "Deleted User"],
])("the user %o (reply: %s) is shown as %s", (user, isReply, name) => {
  expect(getUserDisplayName(user, undefined, isReply)).toBe(name);
});

/**
 * `more` is spread last, so a case can replace a default such as `is_active`.
 */
const member = (id: string, more = {}) => ({
  id,
  member_id: id,
  is_active: true,
  user: { id, original_id: id, name: id },
  ...more,
});

// In the first case the inactive member is skipped and the fourth active one is cut off, which
// leaves three names.
test.each<[Partial<GroupPatch>, string]>([
  [{ members: [member("Left", { is_active: false }), ...["A", "B", "C", "D"].map((id) => member(id))] }, "A, B, C"],
  [{ members: [] }, "Me"],
  [{ name: "Hikers", members: [member("A")] }, "Hikers"],
  [{ group_type: GroupType.PERSONAL, members: [member("me"), member("A", { friend_ship: { nickname: "Al" } })] }, "Al"],
  [{ group_type: GroupType.SUPPORT_FOLDER, data: { group_folder: { name: "Shop" } } }, "Shop"],
  [{ group_type: GroupType.SUPPORT_FOLDER, is_staff: true, members: [member("A", { role: MemberRole.OWNER })] }, "A"],
  [{ group_type: GroupType.CALENDAR_EVENT, data: { calendar_event: { event_type: EventType.TASK } } }, "To-Do"],
  [{ group_type: GroupType.APP_SUPPORT }, "Customer Service"],
])("group %# gets its name", (group, name) => {
  expect(getGroupDisplayName(group)).toBe(name);
});

// The count is the distance to the last seen number: 120 - 117 = 3, and 120 when nothing was seen.
// The last two cases give 0 in spite of the same number.
test.each<[Partial<GroupPatch>, number]>([
  [{ latest_seen: 117 }, 3],
  [{}, 120],
  [{ group_type: GroupType.APP_SUPPORT }, 0],
  [{ group_type: GroupType.SUPPORT_FOLDER, parent_id: "folder" }, 0],
])("%o has %i unread", (group, count) => {
  expect(getGroupUnreadCount({ current_message_id: 120, ...group })).toBe(count);
});

test.each<[Partial<GroupPatch>, string[]]>([
  [{ group_type: GroupType.PERSONAL }, ["DEFAULT", "FRIEND"]],
  [{ group_type: GroupType.CALENDAR_EVENT }, ["DEFAULT"]],
  [{ group_type: GroupType.SUPPORT_FOLDER, parent_id: "shop", is_staff: false }, ["DEFAULT"]],
  [{ group_type: GroupType.SUPPORT_FOLDER, parent_id: "shop", is_staff: true }, ["shop"]],
  [{ group_type: GroupType.MYSELF_FOLDER }, ["INDEX"]],
  [{ group_type: GroupType.OPEN_CHAT }, ["OPEN_CHAT"]],
])("%o stands in the tabs %o", (fields, tabs) => {
  const group = GroupModel.toRow({ ...fields, id: "g" });
  // `filter` keeps the order of the tabs, so the expected names must follow the order of
  // `ChannelId`. No case expects "other", which shows that a support folder takes only its own
  // groups.
  expect([...Object.values(ChannelId), "shop", "other"].filter((tab) => isGroupInTab(group, tab))).toEqual(tabs);
});

test("pinned groups stand at their index, not on top", () => {
  // The groups with -1 stay as A, B, C. Then X goes to index 0 (XABC), Y to index 2 (XAYBC), and
  // Z, whose 50 lies beyond the end, is appended by `splice`.
  const groups = Object.entries({ Z: 50, A: -1, Y: 2, B: -1, X: 0, C: -1 });
  const placed = placePinnedGroups(groups.map(([id, pinned]) => GroupModel.toRow({ id, pinned })));
  expect(placed.map((group) => group.id).join("")).toBe("XAYBCZ");
});

test("scheduled and unsent messages come before the delivered ones", () => {
  const sorted = sortMessagesById([1, 0, -1, 3, -2, 2].map((message_id) => ({ message_id })));
  expect(sorted.map((message) => message.message_id)).toEqual([-2, -1, 0, 3, 2, 1]);
});

test("the builders give no id and no time twice", () => {
  // Fifty builds can fall within one millisecond, where the clock alone would repeat a time.
  const built = Array.from({ length: 50 }, () => MessageModel.generateTextMessage("g", "me", " hi "));
  expect(new Set(built.map((message) => message.id)).size).toBe(50);
  expect(new Set(built.map((message) => message.created_at.getTime())).size).toBe(50);
  expect(built[0]).toMatchObject({ state: "SENDING", content: { message: "hi" } });
});

test("a note carries its new files, else the ones it had", () => {
  const [file, picture, kept] = [[{ url: "a" }], [{ url: "b" }], [{ url: "c" }]];
  const filesOf = (files: typeof file, medias: typeof file) =>
    MessageModel.generateExtendMessage("title", "g", "me", "", undefined, files, medias, kept).content?.files;
  // Both new lists are joined, files first, and `kept` must not appear among them.
  expect(filesOf(file, picture)).toEqual([...file, ...picture]);
  expect(filesOf([], [])).toEqual(kept);
});
