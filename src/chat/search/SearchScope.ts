/** What a search of a chat lists: the hits of a search text, or everything that one member wrote. */
export enum SearchScope {
  IN_CHAT = "IN_CHAT",
  MEMBER = "MEMBER",
}
