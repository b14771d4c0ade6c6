/*
 * Stores group members together with the role and user records nested in them. Roles and users are
 * taken out of the members as patches of their own and stored first, then the members follow with
 * columns computed by rules. All three steps belong to one write, which the caller opens.
 */
import { getMemberUserId } from "@/database/records/chatIds";
import { type GroupMember, GroupMemberModel, type GroupMemberPatch } from "@/database/records/GroupMember";
import { GroupRoleModel } from "@/database/records/GroupRole";
import { UserModel, type UserPatch } from "@/database/records/User";
import { putPatches, type Rules } from "./putPatches";
import { raisedMark } from "./upsert";

export const MEMBER_MODELS = [GroupRoleModel, UserModel, GroupMemberModel];

function userOf(member: GroupMemberPatch): UserPatch[] {
  const id = getMemberUserId(member);
  if (!member.user || !id) return [];
  const original_id = member.member_id || undefined;
  // The spread comes first, so that the ids derived from the member replace those of the nested
  // user.
  return [{ ...member.user, id, original_id, profile_id: id, nick_name: member.friend_ship?.nickname }];
}

const memberRules: Rules<GroupMember, GroupMemberPatch> = (member, stored) => {
  // The three id columns are computed from the service's `member_id`. Without one, they keep their values.
  const shownId = member.member_id ? getMemberUserId(member) : undefined;
  // An undefined mark keeps the stored one: with 9 stored as `latest_seen`, a given 7 yields
  // undefined. A `group_role_id` of null is passed on, and only undefined falls back to the nested
  // role.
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

/** Call it inside a write that includes `MEMBER_MODELS`. */
export async function storeMembers(members: readonly GroupMemberPatch[]): Promise<number> {
  const present = members.filter(Boolean);
  await putPatches(
    GroupRoleModel,
    present.flatMap((member) => member.group_role ?? []),
  );
  await putPatches(UserModel, present.flatMap(userOf));
  // The result comes from the members alone, not from the roles and users.
  return putPatches(GroupMemberModel, present, memberRules);
}
