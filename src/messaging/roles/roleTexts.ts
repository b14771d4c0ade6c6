/*
 * Translates a role's label and description at each call, both from one table of text keys.
 */
import { MemberRole } from "@/database/records/MemberRole";
import { translator } from "@/locales/translator";

/**
 * Each key needs a partner that ends in `_des`, such as title_member_permission_role_owner_des,
 * because the description's key is built from it.
 */
const LABELS = {
  [MemberRole.OWNER]: "title_member_permission_role_owner",
  [MemberRole.GENERAL_STAFF]: "title_member_permission_role_general_staff",
  [MemberRole.ADMIN]: "title_member_permission_role_admin",
  [MemberRole.MEMBER]: "title_member_permission_role_member",
  [MemberRole.ISOLATED]: "title_member_permission_role_isolated",
} as const;

export const getRoleLabel = (role: MemberRole): string => translator.t(LABELS[role]);

export const getRoleDescription = (role: MemberRole): string => translator.t(`${LABELS[role]}_des`);
