/** The orders of a member list. */
export enum MemberSortKind {
  BY_CREATED_AT = "BY_CREATED_AT",
  BY_NAME = "BY_NAME",
  BY_ROLES = "BY_ROLES",
}
