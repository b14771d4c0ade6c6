/** What a customer does with the link to a folder. */
import type { GroupPatch } from "@/database/records/Group";
import type { GroupFolder } from "@/database/records/GroupFolder";
import { GroupType } from "@/database/records/GroupType";
import { logFailure } from "@/foundation/logFailure";
import { storeAnsweredGroup } from "@/messaging/groups/storeAnsweredGroup";
import { ChatService } from "@/services/api/ChatService";
import { isFolderExpired } from "./isFolderExpired";

/** Needs no session. Returns nothing when the folder does not exist or takes no customers. */
export async function fetchLinkedFolder(folderId: string): Promise<GroupFolder | undefined> {
  try {
    const folder = await ChatService.fetchGroupFolderBasicDetail({ group_id: folderId });
    return isFolderExpired(folder) ? undefined : folder;
  } catch (error) {
    logFailure("fetchLinkedFolder", error);
    return undefined;
  }
}

/** Returns the user's stored chat with the folder's staff, or nothing when the user belongs to the staff. */
export async function createSupportChat(folderId: string): Promise<GroupPatch | undefined> {
  const group = await ChatService.createSupportGroup({ group_type: GroupType.SUPPORT_FOLDER, parent_id: folderId });
  return group?.id ? storeAnsweredGroup(group) : undefined;
}
