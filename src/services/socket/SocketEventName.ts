export enum SocketEventName {
  /** The only event that the app sends. `ChatSocketRequest` lists the others that the service accepts. */
  REGISTER = "Register",

  NEW_MESSAGE = "NewMessage",
  UPDATED_MESSAGE = "UpdatedMessage",
  EVENT_UPDATED = "EventUpdated",
  NEW_VOTER_MESSAGE = "NewVoterMessage",
  GROUP_DELETED_MESSAGES = "GroupDeletedMessages",
  USER_RECEIVED_MESSAGE = "UserReceivedMessage",
  MYSELF_SEEN_MESSAGE = "MyselfSeenMessage",
  FORWARDED_MESSAGE = "ForwardedMessage",
  GROUP_NEW_PENDING_MEMBERS = "GroupNewPendingMembers",
  GROUP_NEW_HISTORY = "GroupNewHistory",
  GROUP_NEW_HISTORY_NO_LOG = "GroupNewHistoryNoLog",
  GROUP_FOLDER_NEW_HISTORY_NO_LOG = "GroupFolderNewHistoryNoLog",
  FETCH_NOTIFICATION = "FETCH_NOTIFICATION",
  LOGIN_REQUEST_ACTION = "LoginRequestAction",
  UPDATE_APP_VERSION = "UpdateAppVersion",
  CALENDAR_EVENT = "CalendarEvent",
  FRIEND_ACTION = "FriendAction",
}

/** Each group has its own event for the seen marks of its members. */
export const getUserSeenEventName = (groupId: string) => `UserSeenMessage_${groupId}` as const;
