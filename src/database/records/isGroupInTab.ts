/*
 * Decides whether a group belongs to the list of one folder: four fixed channel ids are compared
 * first, and another id is taken as a support folder's.
 */
import { ChannelId } from "./ChannelId";
import type { Group } from "./Group";
import { GroupType } from "./GroupType";

const ORDINARY_TYPES = new Set<GroupType | null>([GroupType.PERSONAL, GroupType.NORMAL, GroupType.CALENDAR_EVENT]);

/** `folderId` is a `ChannelId` or the id of a support folder. */
export function isGroupInTab({ group_type: type, is_staff, parent_id }: Group, folderId: string): boolean {
  if (folderId === ChannelId.CHANNEL_DEFAULT) {
    return ORDINARY_TYPES.has(type) || (type === GroupType.SUPPORT_FOLDER && is_staff === false);
  }
  if (folderId === ChannelId.CHANNEL_INDEX) return type === GroupType.MYSELF_FOLDER;
  if (folderId === ChannelId.OPEN_CHAT) return type === GroupType.OPEN_CHAT;
  if (folderId === ChannelId.FRIEND) return type === GroupType.PERSONAL;
  // A group with `is_staff` false fails here and stands in the default tab instead.
  return type === GroupType.SUPPORT_FOLDER && parent_id === folderId && is_staff === true;
}
