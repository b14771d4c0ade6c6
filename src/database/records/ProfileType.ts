/**
 * A person's relation to the signed-in user. INVITATIONS: they have sent a friend request. MY_REQUESTS: the user has.
 */
export enum ProfileType {
  SUGGEST = "SUGGEST",
  FRIEND = "FRIEND",
  INVITATIONS = "INVITATIONS",
  MY_REQUESTS = "MY_REQUESTS",
  BLOCK = "BLOCK",
  DRAFT_PROFILE = "DRAFT_PROFILE",
}
