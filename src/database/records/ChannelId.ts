/** The built-in tabs of the chat list, which are not folders of the service. */
export enum ChannelId {
  CHANNEL_DEFAULT = "DEFAULT",
  FRIEND = "FRIEND",
  CHANNEL_INDEX = "INDEX",
  CREATE_CHANNEL = "CREATE_CHANNEL",
  OPEN_CHAT = "OPEN_CHAT",
}
