import { database } from "@/database/database";
import { AlbumUploadModel } from "@/database/records/AlbumUpload";
import { type Group, GroupModel, type GroupPatch } from "@/database/records/Group";
import type { GroupMemberPatch } from "@/database/records/GroupMember";
import { getGroupDisplayName } from "@/database/records/groupNames";
import { isOlderVersion } from "@/database/records/isOlderVersion";
import { MemberRole } from "@/database/records/MemberRole";
import { MessageModel, type MessagePatch } from "@/database/records/Message";
import { getDeliveredNumber } from "@/database/records/messageOrder";
import { DraftModel } from "@/database/records/StoredDraft";
import { normalizeForSearch } from "@/formats/searchText";
import { isNotNullOrEmpty } from "@/foundation/emptiness";
import { clearLastFetchMessage } from "@/foundation/storage/cursors";
import { isMyUid } from "@/foundation/storage/session";
import { messagesBetween } from "./messagesBetween";
import { putPatches, type Rules } from "./putPatches";
import { changeRow, findRow } from "./rows";
import { storeFetched } from "./storeFetched";
import { MEMBER_MODELS, storeMembers } from "./storeMembers";
import { type OptionalList, raisedMark, succeeds, upsert } from "./upsert";

const AVATAR_MEMBERS = 4;
const AVATAR_RANKS: Partial<Record<string, number>> = {
  [MemberRole.OWNER]: 1,
  [MemberRole.ADMIN]: 2,
  [MemberRole.MEMBER]: 3,
};

const groups = () => database.table(GroupModel);

/** Leaves out malformed entries, so that the group can still be stored. Returns nothing when there is no list. */
const recordsAmong = (members: OptionalList<GroupMemberPatch>): GroupMemberPatch[] | undefined =>
  Array.isArray(members) ? members.filter((member) => member && typeof member === "object") : undefined;

function avatarMembersOf(members: readonly GroupMemberPatch[]): GroupMemberPatch[] | undefined {
  const rankOf = (member: GroupMemberPatch) => AVATAR_RANKS[member.role ?? ""] ?? Number.MAX_SAFE_INTEGER;
  const active = members.filter((member) => member.is_active).sort((one, other) => rankOf(one) - rankOf(other));
  return active.length ? active : undefined;
}

function displayNameOf(group: GroupPatch, stored: Group | undefined): string | undefined {
  if (isNotNullOrEmpty(group.display_name)) return group.display_name;
  if (!group.members) return undefined;
  // A patch with only the members may lack the other fields, so they come from the stored row.
  const {
    group_type = stored?.group_type,
    name = stored?.name,
    data = stored?.data,
    is_staff = stored?.is_staff,
  } = group;
  const derived = getGroupDisplayName({ group_type, name, data, is_staff, members: group.members });
  // The name may be of the wrong type, which must not keep the group from being stored.
  return (typeof derived === "string" && derived) || undefined;
}

/**
 * Returns the fields about the newest message that must not be overwritten: a stale answer must not bring back an
 * earlier message, or the text of a recalled one. The shown message has a lower number than the group if the newest was
 * deleted.
 */
function keptOfNewest(group: Group, messageNumber: number, message: Partial<MessagePatch> | null | undefined) {
  const shown = group.latest_message;
  const isEarlier = messageNumber < (group.current_message_id ?? 0);
  const isShown = Boolean(message?.message_id) && message?.message_id === shown.message_id;
  return {
    ...(isEarlier && { current_message_id: undefined, date_sort: undefined }),
    ...((isShown ? isOlderVersion(message ?? {}, shown) : isEarlier) && { latest_message: undefined }),
  };
}

const groupRules: Rules<Group, GroupPatch> = (group, stored) => {
  const members = group.members ?? [];
  const displayName = displayNameOf(group, stored) ?? stored?.display_name;
  const myRole = members.find((member) => isMyUid(member.member_id))?.role;
  return {
    ...(stored && keptOfNewest(stored, group.current_message_id ?? Infinity, group.latest_message)),
    display_name: displayName,
    search_origin_group: normalizeForSearch(displayName ?? group.name ?? stored?.name),
    role: group.role ?? (myRole || (stored || group.members ? undefined : "")),
    has_history: undefined,
    avatar_members: (recordsAmong(group.avatar_members) ?? avatarMembersOf(members))?.slice(0, AVATAR_MEMBERS),
    pinned: !stored && group.is_default ? 0 : group.pinned,
    updated_at: group.updated_at ?? (stored && new Date()),
    latest_seen: raisedMark(stored?.latest_seen, group.latest_seen),
    latest_received: raisedMark(stored?.latest_received, group.latest_received),
  };
};

const membersOf = (group: GroupPatch): GroupMemberPatch[] =>
  group.members?.map((member) => ({ ...member, group_id: group.id })) ?? [];

/** Stores the groups and their members in one write, so that no group is shown without its members. */
export const createOrUpdateGroups = (patches: OptionalList<GroupPatch>): Promise<boolean> =>
  upsert("createOrUpdateGroups", [...MEMBER_MODELS, GroupModel], patches, async (given) => {
    const all = given.map((group) => ({ ...group, members: recordsAmong(group?.members) }));
    await storeMembers(all.flatMap(membersOf));
    return putPatches(GroupModel, all, groupRules);
  });

/** A group or one of its members, from a fetched answer. */
interface FetchedRow {
  /** The group's id. */
  id: string;
  group?: GroupPatch;
  member?: GroupMemberPatch;
}

function toFetchedRows(given: GroupPatch): FetchedRow[] {
  const group = { ...given, members: recordsAmong(given?.members) };
  return [...membersOf(group).map((member) => ({ id: group.id, member })), { id: group.id, group }];
}

async function storeFetchedRows(rows: readonly FetchedRow[]): Promise<number> {
  const members = await storeMembers(rows.flatMap(({ member }) => member ?? []));
  const patches = rows.flatMap(({ group }) => group ?? []);
  return members + (await putPatches(GroupModel, patches, groupRules));
}

/**
 * `createOrUpdateGroups` for fetched groups, after the user's own writes. Members count as rows, so a large group is
 * stored in several portions, its own row last. `isOutOfDate` is called inside each write, since the user may have
 * changed the group meanwhile.
 */
export const storeFetchedGroups = (
  patches: readonly GroupPatch[],
  isOutOfDate: (groupId: string) => boolean,
): Promise<boolean> =>
  storeFetched(patches.flatMap(toFetchedRows), (portion) => {
    const rows = portion.filter(({ id }) => !isOutOfDate(id));
    return upsert("storeFetchedGroups", [...MEMBER_MODELS, GroupModel], rows, storeFetchedRows);
  });

/** Also deletes messages, drafts, album uploads and fetch cursors, so that joining again fetches the whole history. */
export const deleteGroups = (groupIds: OptionalList<string>): Promise<boolean> =>
  succeeds("deleteGroups", async () => {
    if (!groupIds?.length) return;
    await database.write([GroupModel, MessageModel, DraftModel, AlbumUploadModel], async () => {
      // A one-to-one chat without a stored group may have unsent messages, which are kept.
      const storedIds = (await groups().bulkGet([...groupIds])).flatMap((group) => group?.id ?? []);
      await groups().bulkDelete(storedIds);
      await database.table(DraftModel).bulkDelete(storedIds);
      const messageIds = await Promise.all(storedIds.map((groupId) => messagesBetween(groupId).primaryKeys()));
      await database.table(MessageModel).bulkDelete(messageIds.flat());
      const uploads = await database.table(AlbumUploadModel).toArray();
      const uploadIds = uploads.filter(({ groupId }) => storedIds.includes(groupId)).map(({ id }) => id);
      await database.table(AlbumUploadModel).bulkDelete(uploadIds);
    });
    for (const groupId of groupIds) clearLastFetchMessage(groupId);
  });

export const getGroup = async (groupId: string): Promise<Group | null> => (await groups().get(groupId)) ?? null;

/** Rejects when the group is not stored. */
export const getGroupById = (groupId: string): Promise<Group> => findRow(GroupModel, groupId);

export const getGroups = (): Promise<Group[]> => groups().toArray();

const changeGroup = (groupId: string, change: (group: Group) => Partial<Group>): Promise<void> =>
  database.write([GroupModel], async () => {
    const group = await getGroupById(groupId);
    await changeRow(GroupModel, group, change(group));
  });

/** Rejects when the group is not stored. */
export const markHistoryStored = (groupId: string): Promise<void> =>
  changeGroup(groupId, () => ({ has_history: true }));

/** Raises the user's seen mark. Rejects when the group is not stored. */
export const clearGroupUnread = (groupId: string, messageNumber: number): Promise<void> =>
  changeGroup(groupId, (group) => ({ latest_seen: raisedMark(group.latest_seen, messageNumber) }));

/**
 * Shows a delivered message in the chat list unless a newer one stands there, and marks the user's own as seen.
 * Rejects when the group is not stored.
 */
export const updateLatestMessage = (groupId: string, message: MessagePatch, isOwn: boolean): Promise<void> =>
  changeGroup(groupId, (group) => {
    const number = getDeliveredNumber(message);
    if (number === 0) return {};
    return {
      latest_message: message,
      current_message_id: number,
      date_sort: new Date(message.delivered_at ?? Date.now()).toISOString(),
      ...keptOfNewest(group, number, message),
      latest_received: raisedMark(group.latest_received, number),
      latest_seen: isOwn ? raisedMark(group.latest_seen, number) : undefined,
    };
  });

/** With `asOf`, marks only the messages that those rows included, so that later ones stay unread. */
export const markAsReadAllMessages = (asOf?: readonly Group[]): Promise<void> =>
  database.write([GroupModel], async () => {
    const stored = await getGroups();
    const newest = new Map((asOf ?? stored).map((group) => [group.id, group.current_message_id]));
    const isUnread = (group: Group) =>
      (group.latest_seen ?? 0) < (group.current_message_id ?? 0) || (group.unseen_announcements ?? 0) > 0;
    const asRead = (group: Group) => ({
      ...group,
      latest_seen: raisedMark(group.latest_seen, newest.get(group.id)) ?? group.latest_seen,
      unseen_announcements: 0,
    });
    await groups().bulkPut(stored.filter(isUnread).map(asRead));
  });

/** Adds or subtracts one board post. Rejects when the group is not stored. */
export async function updateTotalEvent(groupId: string, isIncrease: boolean): Promise<void> {
  if (!groupId) return;
  await changeGroup(groupId, (group) => ({
    total_announcements: (group.total_announcements ?? 0) + (isIncrease ? 1 : -1),
  }));
}
