import type { GroupPatch } from "@/database/records/Group";
import { getChatRepository } from "@/database/repositories/ChatRepository";
import { assertStored } from "@/messaging/assertStored";
import { logFailure } from "@/messaging/attempt";
import { ChatService } from "@/services/api/ChatService";

/** Answers the group once it is stored, or nothing when it could not be had. */
export async function fetchGroupDetail(groupId: string | null | undefined): Promise<GroupPatch | undefined> {
  if (!groupId) return undefined;
  try {
    const group = await ChatService.fetchGroupDetail({ group_id: groupId });
    assertStored(await getChatRepository().createOrUpdateGroups([group]));
    return group;
  } catch (error) {
    logFailure("fetchGroupDetail", error);
    return undefined;
  }
}
