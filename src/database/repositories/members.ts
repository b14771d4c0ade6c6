import { database } from "@/database/database";
import { getGroupMemberRowId } from "@/database/records/chatIds";
import { type GroupMember, GroupMemberModel, type GroupMemberPatch } from "@/database/records/GroupMember";
import type { MemberRole } from "@/database/records/MemberRole";
import { changeRow } from "./rows";
import { MEMBER_MODELS, storeMembers } from "./storeMembers";
import { deleteRows, type OptionalList, raisedMark, succeeds, upsert } from "./upsert";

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
