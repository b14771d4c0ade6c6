import { database } from "@/database/database";
import { getGroupMemberRowId, getMemberUserId } from "@/database/records/chatIds";
import { type GroupMember, GroupMemberModel, type GroupMemberPatch } from "@/database/records/GroupMember";
import { GroupRoleModel } from "@/database/records/GroupRole";
import type { MemberRole } from "@/database/records/MemberRole";
import { UserModel, type UserPatch } from "@/database/records/User";
import { layOver, type Rules } from "./layOver";
import { changeRow } from "./rows";
import { deleteRows, type OptionalList, raisedMark, succeeds, upsert } from "./upsert";

export const MEMBER_MODELS = [GroupRoleModel, UserModel, GroupMemberModel];

function userOf(member: GroupMemberPatch): UserPatch[] {
  const id = getMemberUserId(member);
  if (!member.user || !id) return [];
  const original_id = member.member_id || undefined;
  return [{ ...member.user, id, original_id, profile_id: id, nick_name: member.friend_ship?.nickname }];
}

const memberRules: Rules<GroupMember, GroupMemberPatch> = (member, stored) => {
  // The three id columns follow from the service's `member_id`; without it they stay as they are.
  const shownId = member.member_id ? getMemberUserId(member) : undefined;
  return {
    member_id: shownId,
    original_id: member.member_id || undefined,
    profile_id: shownId && member.user?.is_default ? member.user.id : shownId,
    group_role_id: member.group_role_id === undefined ? member.group_role?.id : member.group_role_id,
    is_isolated: member.is_isolated ?? stored?.is_isolated ?? false,
    latest_seen: raisedMark(stored?.latest_seen, member.latest_seen),
    latest_received: raisedMark(stored?.latest_received, member.latest_received),
  };
};

/** Inside a write over `MEMBER_MODELS`. */
export async function storeMembers(members: readonly GroupMemberPatch[]): Promise<number> {
  const present = members.filter(Boolean);
  await layOver(
    GroupRoleModel,
    present.flatMap((member) => member.group_role ?? []),
  );
  await layOver(UserModel, present.flatMap(userOf));
  return layOver(GroupMemberModel, present, memberRules);
}

/** Takes members as the service sends them. A stored row must never come back here: its `member_id` is another id. */
export const createOrUpdateMember = (members: OptionalList<GroupMemberPatch>): Promise<boolean> =>
  upsert("createOrUpdateMember", MEMBER_MODELS, members, storeMembers);

export const deleteMemberGroup = (rowIds: OptionalList<string>): Promise<boolean> =>
  deleteRows("deleteMemberGroup", GroupMemberModel, rowIds);

const membersShownAs = (groupId: string, memberId: string) =>
  database.table(GroupMemberModel).where("[group_id+member_id]").equals([groupId, memberId]).toArray();

export async function getGroupMemberByIds(groupId: string, memberIds: readonly string[]): Promise<GroupMember[]> {
  const found = await Promise.all([...new Set(memberIds)].map((memberId) => membersShownAs(groupId, memberId)));
  return found.flat();
}

/** `id` is a row's id or its `member_id`. */
export async function getGroupMember(groupId: string, id: string): Promise<GroupMember[]> {
  const row = await database.table(GroupMemberModel).get(id);
  return row?.group_id === groupId ? [row] : membersShownAs(groupId, id);
}

const changeMember = (groupId: string, id: string, change: (member: GroupMember) => Partial<GroupMember>) =>
  database.write([GroupMemberModel], async () => {
    const [shown] = await getGroupMember(groupId, id);
    // In an open chat a member is shown under a profile, while receipts can name the account.
    const member = shown ?? (await database.table(GroupMemberModel).get(getGroupMemberRowId(groupId, id)));
    if (member) await changeRow(GroupMemberModel, member, change(member));
  });

export const updateGroupMemberRole = (groupId: string, memberId: string, role: MemberRole): Promise<void> =>
  changeMember(groupId, memberId, () => ({ role }));

/** Never rejects: a receipt that is lost is made good by the next. */
export async function updateMemberSeenMessage(groupId: string, memberId: string, messageNumber: number): Promise<void> {
  await succeeds("updateMemberSeenMessage", () =>
    changeMember(groupId, memberId, (member) => ({
      latest_seen: raisedMark(member.latest_seen, messageNumber),
      latest_received: raisedMark(member.latest_received, messageNumber),
    })),
  );
}
