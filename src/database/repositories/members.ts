import { database } from "@/database/database";
import { getGroupMemberRowId } from "@/database/records/chatIds";
import { type GroupMember, GroupMemberModel, type GroupMemberPatch } from "@/database/records/GroupMember";
import type { MemberRole } from "@/database/records/MemberRole";
import { changeRow } from "./rows";
import { MEMBER_MODELS, storeMembers } from "./storeMembers";
import { deleteRows, type OptionalList, raisedMark, succeeds, upsert } from "./upsert";

/** Expects members as the service sends them. Never pass stored rows, whose `member_id` has another meaning. */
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

async function findMember(groupId: string, id: string): Promise<GroupMember | undefined> {
  const named = await database.table(GroupMemberModel).get(getGroupMemberRowId(groupId, id));
  if (named?.member_id === id) return named;
  const [shown] = await getGroupMember(groupId, id);
  // Receipts can contain the account's id, even if the member is shown under an anonymous profile.
  return shown ?? named;
}

export const updateGroupMemberRole = (groupId: string, memberId: string, role: MemberRole): Promise<void> =>
  database.write([GroupMemberModel], async () => {
    const member = await findMember(groupId, memberId);
    if (member) await changeRow(GroupMemberModel, member, { role });
  });

export interface SeenMark {
  groupId: string;
  memberId: string;
  messageNumber: number;
}

/** If a member has several marks, only the highest is written. */
export const raiseSeenMarks = (marks: readonly SeenMark[]): Promise<void> =>
  database.write([GroupMemberModel], async () => {
    const rising = marks.filter((mark) => mark.messageNumber > 0).sort((a, b) => a.messageNumber - b.messageNumber);
    const highest = [
      ...new Map(rising.map((mark) => [getGroupMemberRowId(mark.groupId, mark.memberId), mark])).values(),
    ];
    if (highest.length === 0) return;
    const members = await Promise.all(highest.map(({ groupId, memberId }) => findMember(groupId, memberId)));

    // By row id, since marks can name the same member by account and by profile.
    const raised = new Map<string, GroupMember>();
    for (const [index, { messageNumber }] of highest.entries()) {
      const found = members[index];
      const member = found && (raised.get(found.id) ?? found);
      if (!member) continue;
      raised.set(member.id, {
        ...member,
        latest_seen: raisedMark(member.latest_seen, messageNumber) ?? member.latest_seen,
        latest_received: raisedMark(member.latest_received, messageNumber) ?? member.latest_received,
      });
    }
    await database.table(GroupMemberModel).bulkPut([...raised.values()]);
  });

const raiseSeenMarkAfterUser = database.batchAfterUser(raiseSeenMarks);

/** For pushed receipts: lets the user's writes go first. Never rejects, since the next receipt covers a lost one. */
export async function updateMemberSeenMessage(groupId: string, memberId: string, messageNumber: number): Promise<void> {
  await succeeds("updateMemberSeenMessage", () => raiseSeenMarkAfterUser({ groupId, memberId, messageNumber }));
}
