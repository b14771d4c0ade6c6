/*
 * Describes how a role defined by a group is stored; the row type, the patch type and the model
 * all follow from one column list.
 */
import { date, object, optionalFlag, optionalNumber, optionalText } from "@/database/schema/columns";
import { defineModel, type PatchOf, type RowOf } from "@/database/schema/Model";
import { TableName } from "@/database/schema/TableName";
import type { MemberRole } from "./MemberRole";
import type { UserPatch } from "./User";

const columns = {
  group_id: optionalText(),
  name: optionalText(),
  role: optionalText<MemberRole>(),
  is_default: optionalFlag,
  position: optionalNumber,
  creator_id: optionalText(),
  creator: object<Partial<UserPatch>>(),
  created_at: date,
};

/** A role that a group has defined for its members. */
export interface GroupRole extends RowOf<typeof columns> {}
export interface GroupRolePatch extends PatchOf<typeof columns> {}

/**
 * The index serves `observeGroupRoles`, which finds a group's roles by `group_id` instead of
 * reading the whole table.
 */
export const GroupRoleModel = defineModel<GroupRole>(TableName.group_role, columns, ["group_id"]);
