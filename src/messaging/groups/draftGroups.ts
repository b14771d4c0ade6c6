/** Placeholder groups, with which a chat can be opened before it is in the database. */
import type { GroupPatch } from "@/database/records/Group";
import type { GroupMemberPatch } from "@/database/records/GroupMember";
import { GroupType } from "@/database/records/GroupType";
import { getUserDisplayName } from "@/database/records/personNames";

/**
 * `group_id` is required here, because it becomes the id of the draft.
 */
type Partner = Pick<GroupMemberPatch, "user"> & { group_id: string };

/**
 * Name and avatar are taken from the member's user, so pass the person whom the chat should show.
 * Nothing is stored here.
 */
const makeDraftGroup = (groupType: GroupType, { group_id, user }: Partner): GroupPatch => ({
  id: group_id,
  group_type: groupType,
  display_name: getUserDisplayName(user),
  avatar: user?.avatar,
});

export const makePersonalDraftGroup = (member: Partner): GroupPatch => makeDraftGroup(GroupType.PERSONAL, member);

/**
 * Differs from the personal draft in the group type alone.
 */
export const makeMyselfDraftGroup = (member: Partner): GroupPatch => makeDraftGroup(GroupType.MYSELF, member);
