/** A person's relation to the signed-in user. INVITATIONS: they asked. MY_REQUESTS: the user asked. */
export enum ProfileType {
  SUGGEST = "SUGGEST",
  FRIEND = "FRIEND",
  INVITATIONS = "INVITATIONS",
  MY_REQUESTS = "MY_REQUESTS",
  BLOCK = "BLOCK",
  DRAFT_PROFILE = "DRAFT_PROFILE",
}
