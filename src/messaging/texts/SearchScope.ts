/**
 * Tells two kinds of search apart by strings equal to their keys.
 */
export enum SearchScope {
  IN_CHAT = "IN_CHAT",
  MEMBER = "MEMBER",
}
