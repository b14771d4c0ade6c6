/** The customer's side of a folder's link. */
import type { GroupPatch } from "@/database/records/Group";
import type { GroupFolder } from "@/database/records/GroupFolder";
import { GroupType } from "@/database/records/GroupType";
import { logFailure } from "@/foundation/logFailure";
import { storeAnsweredGroup } from "@/messaging/groups/storeAnsweredGroup";
import { ChatService } from "@/services/api/ChatService";
import { isFolderExpired } from "./isFolderExpired";

/** Needs no session. Returns nothing when the link leads to no folder that takes customers. */
export async function fetchLinkedFolder(folderId: string): Promise<GroupFolder | undefined> {
  try {
    const folder = await ChatService.fetchGroupFolderBasicDetail({ group_id: folderId });
    return isFolderExpired(folder) ? undefined : folder;
  } catch (error) {
    logFailure("fetchLinkedFolder", error);
    return undefined;
  }
}

/** Returns the user's stored chat with the folder's staff, or nothing for somebody who is of the staff. */
export async function createSupportChat(folderId: string): Promise<GroupPatch | undefined> {
  const group = await ChatService.createSupportGroup({ group_type: GroupType.SUPPORT_FOLDER, parent_id: folderId });
  return group?.id ? storeAnsweredGroup(group) : undefined;
}
