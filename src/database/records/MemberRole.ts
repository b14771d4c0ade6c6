export enum MemberRole {
  OWNER = "OWNER",
  ADMIN = "ADMIN",
  MEMBER = "MEMBER",
  ISOLATED = "ISOLATED",
  GENERAL_STAFF = "GENERAL_STAFF",
}

/** From the highest role to the lowest. */
export const MEMBER_ROLE_ORDER: readonly MemberRole[] = [
  MemberRole.OWNER,
  MemberRole.GENERAL_STAFF,
  MemberRole.ADMIN,
  MemberRole.MEMBER,
  MemberRole.ISOLATED,
];
