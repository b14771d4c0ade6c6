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

/** Begins the id of a user's chat with the app's support, and the type that the service gives some of them. */
export const SUPPORT_GROUP_PREFIX = "supported_group";

export const isSupportGroupType = (groupType: string | null | undefined): boolean =>
  groupType === GroupType.APP_SUPPORT || (groupType?.startsWith(SUPPORT_GROUP_PREFIX) ?? false);

export const isSupportFolderGroup = (group: { group_type?: GroupType | null } | null | undefined): boolean =>
  group?.group_type === GroupType.SUPPORT_FOLDER;

/** As long as a group's kind is not known, a member of it may be anonymous. */
export const mayBeOpenChat = (type: GroupType | null | undefined): boolean => !type || type === GroupType.OPEN_CHAT;
