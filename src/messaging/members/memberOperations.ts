/** Changes to a group's members. Each operation shows its own failure, and returns whether it succeeded. */
import type { Group } from "@/database/records/Group";
import type { GroupMember, GroupMemberPatch } from "@/database/records/GroupMember";
import { MEMBER_ROLE_ORDER, MemberRole } from "@/database/records/MemberRole";
import { createOrUpdateMember, deleteMemberGroup, getGroupMember } from "@/database/repositories/members";
import { format } from "@/foundation/format";
import { translator } from "@/locales/translator";
import { assertStored } from "@/messaging/assertStored";
import { isFromUnwrittenChat } from "@/messaging/groups/unwrittenChats";
import { getRoleLabel } from "@/messaging/roles/roleTexts";
import { noteGroupChanged } from "@/messaging/sync/ChatChanges";
import { fetchGroupDetail, requireGroupDetail } from "@/messaging/sync/fetchGroupDetail";
import { ChatService } from "@/services/api/ChatService";
import type { Isolation, OfMembers } from "@/services/api/chat/memberOperations";
import { isPassingFailure } from "@/services/http/failureKinds";
import { alertLostConnection, showActionFailure } from "@/services/requests/actionFailure";
import { underOverlay } from "@/services/requests/underOverlay";

/** Requests take the account's id, also for a member who is shown under an anonymous profile. */
export const getAccountId = (member: GroupMember): string => member.original_id || member.member_id;

async function storeMembers(groupId: string, members: readonly GroupMemberPatch[]): Promise<void> {
  noteGroupChanged(groupId);
  const rows = members.map((member) => ({ ...member, group_id: groupId }));
  if (rows.length > 0) assertStored(await createOrUpdateMember(rows));
}

export function addMembers(request: OfMembers, onFailure = alertLostConnection): Promise<boolean> {
  const work = async () => {
    const answer = await ChatService.addMember(request);
    await storeMembers(request.group_id, answer.members ?? []);
    await fetchGroupDetail(request.group_id);
  };
  return underOverlay("addMembers", work, onFailure);
}

export function removeMember({ id }: Pick<Group, "id">, members: readonly GroupMember[]): Promise<boolean> {
  const work = async () => {
    await ChatService.removeMember({ group_id: id, members: members.map(getAccountId) });
    noteGroupChanged(id);
    assertStored(await deleteMemberGroup(members.map((member) => member.id)));
    // Another manager may have removed somebody too, so the new number of members comes from the service.
    await fetchGroupDetail(id);
  };
  return underOverlay("removeMember", work, alertLostConnection);
}

async function isolate(request: Isolation): Promise<void> {
  const { member } = await ChatService.updateIsolatedMember(request);
  await storeMembers(request.group_id, [member]);
}

export const updateMemberIsolation = (request: Isolation): Promise<boolean> =>
  underOverlay("updateMemberIsolation", () => isolate(request), alertLostConnection);

/** Lets the user take part in an open chat under another of their profiles. */
export function updateMemberProfile(
  request: { group_id: string; profile_id: string },
  onFailure: (message: string) => void,
): Promise<boolean> {
  const work = async () => storeMembers(request.group_id, [(await ChatService.updateMemberProfile(request)).member]);
  return underOverlay("updateMemberProfile", work, onFailure);
}

const roleOf = ({ role }: GroupMember): MemberRole => role || MemberRole.MEMBER;

/** How many roles lie between the member's and the chosen one; negative if that is a higher one. */
const distanceTo = (chosen: MemberRole, member: GroupMember): number =>
  MEMBER_ROLE_ORDER.indexOf(chosen) - MEMBER_ROLE_ORDER.indexOf(roleOf(member));

/** The member as the service knows them now. Another manager may have changed them since the sheet was opened. */
async function fetchMember(groupId: string, member: GroupMember): Promise<GroupMember> {
  noteGroupChanged(groupId);
  await requireGroupDetail(groupId);
  const [fetched = member] = await getGroupMember(groupId, member.id);
  return fetched;
}

/**
 * Each call moves the member by one role and answers nothing, so the group is fetched after each. Ends with an error
 * when a step has led nowhere, or past the chosen role, because somebody else is changing it too.
 */
async function moveToRole(groupId: string, member: GroupMember, chosen: MemberRole): Promise<void> {
  const distance = distanceTo(chosen, member);
  if (distance === 0) return;
  const move = ChatService[distance > 0 ? "demoteMember" : "promoteMember"];
  let lost: unknown;
  try {
    await move({ group_id: groupId, members: [getAccountId(member)] });
  } catch (error) {
    if (!isPassingFailure(error)) throw error;
    lost = error;
  }
  const moved = await fetchMember(groupId, member);
  const remaining = distanceTo(chosen, moved);
  const isNearer = remaining === 0 || (remaining > 0 === distance > 0 && Math.abs(remaining) < Math.abs(distance));
  if (isNearer) return moveToRole(groupId, moved, chosen);
  throw lost ?? new Error(format(translator.t("error_member_role_not_reached"), getRoleLabel(roleOf(moved))));
}

/** Isolation does not change a member's role. Any other choice ends the isolation first. */
export function updateEmpower({ id }: Pick<Group, "id">, member: GroupMember, role: MemberRole): Promise<boolean> {
  const accountId = getAccountId(member);
  const isolation = { group_id: id, user_id: accountId, is_isolated: role === MemberRole.ISOLATED };
  if (isolation.is_isolated) return updateMemberIsolation(isolation);

  const work = async () => {
    const present = await fetchMember(id, member);
    if (present.is_isolated) await isolate(isolation);
    await moveToRole(id, present, role);
  };
  return underOverlay("updateEmpower", work, alertLostConnection);
}

/** Requested by the user, so a failure is shown. */
export async function refreshMembers(groupId: string): Promise<void> {
  await fetchGroupDetail(groupId, (error) => {
    if (!isFromUnwrittenChat(error, groupId)) showActionFailure("refreshMembers", error);
  });
}
