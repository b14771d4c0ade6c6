import type { GroupPatch } from "./Group";
import { FolderStatus } from "./GroupFolder";
import { GroupType, isSupportGroupType } from "./GroupType";

/** May be negative, when the seen mark is ahead of the newest message known here. That counts as read. */
export function getGroupUnreadCount(group: Partial<GroupPatch> | null | undefined): number {
  if (!group || isSupportGroupType(group.group_type)) return 0;
  if (group.data?.group_folder?.status === FolderStatus.DELETED) return 0;
  if (group.group_type === GroupType.SUPPORT_FOLDER && group.parent_id) return 0;
  return (group.current_message_id ?? 0) - (group.latest_seen ?? 0);
}

/** Returns nothing when the user has read everything, or nothing at all: the chat is then read from the bottom. */
export const getLastReadNumber = (group: GroupPatch | undefined): number | undefined =>
  (getGroupUnreadCount(group) > 0 && group?.latest_seen) || undefined;
