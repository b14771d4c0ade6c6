import { object, optionalFlag, optionalNumber, optionalText, text } from "@/database/schema/columns";
import { defineModel, type PatchOf, type RowOf } from "@/database/schema/Model";
import { TableName } from "@/database/schema/TableName";
import type { GroupRolePatch } from "./GroupRole";
import type { MemberRole } from "./MemberRole";
import type { Friendship } from "./Profile";
import type { User, UserPatch } from "./User";

const columns = {
  group_id: text(),
  /** In the service's records, the account's id. In a stored row, the shown id, which is also that of the user row. */
  member_id: text(),
  /** The account's id. */
  original_id: optionalText(),
  profile_id: optionalText(),
  role: text<MemberRole>(),
  group_role_id: optionalText(),
  name_in_group: optionalText(),
  friend_ship: object<Friendship>(),
  latest_seen: optionalNumber,
  latest_received: optionalNumber,
  is_active: optionalFlag,
  is_staff: optionalFlag,
  is_isolated: optionalFlag,
  is_waiting_approve: optionalFlag,
};

/** One membership. Its id is `getGroupMemberRowId`. */
export interface GroupMember extends RowOf<typeof columns> {
  /** Added by observations; null when the person is not stored. */
  readonly user?: User | null;
}

export interface GroupMemberPatch extends PatchOf<typeof columns> {
  user?: UserPatch | null;
  group_role?: GroupRolePatch | null;
}

export const GroupMemberModel = defineModel<GroupMember>(TableName.group_members, columns, [
  "group_id",
  "[group_id+member_id]",
]);
