export enum GroupType {
  PERSONAL = "PERSONAL",
  NORMAL = "NORMAL",
  MYSELF = "MYSELF",
  SUPPORT_FOLDER = "SUPPORT_FOLDER",
  BUSINESS_SUPPORT = "business_support",
  APP_SUPPORT = "support",
  MYSELF_FOLDER = "MYSELF_FOLDER",
  OPEN_CHAT = "OPEN_CHAT",
  CALENDAR_EVENT = "CALENDAR_EVENT",
}

/** The prefix of the id of a user's chat with the app's support, and of the type that some of these chats have. */
export const SUPPORT_GROUP_PREFIX = "supported_group";

export const isSupportGroupType = (groupType: string | null | undefined): boolean =>
  groupType === GroupType.APP_SUPPORT || (groupType?.startsWith(SUPPORT_GROUP_PREFIX) ?? false);

export const isSupportFolderGroup = (group: { group_type?: GroupType | null } | null | undefined): boolean =>
  group?.group_type === GroupType.SUPPORT_FOLDER;

/** True also while the type is unknown, because a member may then be anonymous. */
export const mayBeOpenChat = (type: GroupType | null | undefined): boolean => !type || type === GroupType.OPEN_CHAT;
