import { database } from "@/database/database";
import type { GroupPatch } from "@/database/records/Group";
import { getChatRepository } from "@/database/repositories/ChatRepository";
import { logFailure } from "@/foundation/logFailure";
import { assertStored } from "@/messaging/assertStored";
import { ChatService } from "@/services/api/ChatService";
import { isPassingFailure } from "@/services/http/failureKinds";
import { fetchGroupList } from "./fetchGroupList";
import { withNews } from "./overtaking";

type Operation = "fetchGroupDetail" | "fetchGroupCagendarDetail";
type FailureListener = (error: unknown) => void;

async function fetchGroup(
  operation: Operation,
  groupId: string,
  onFailure?: FailureListener,
): Promise<GroupPatch | undefined> {
  try {
    const stored = await withNews(async (news) => {
      const group = await ChatService[operation]({ group_id: groupId });
      return database.writeBehind(async () => {
        if (news.changedGroupIds.has(groupId)) return undefined;
        assertStored(await getChatRepository().createOrUpdateGroups([group]));
        return group;
      });
    });
    return stored ?? (await fetchGroup(operation, groupId, onFailure));
  } catch (error) {
    logFailure(operation, error);
    onFailure?.(error);
    // Unlike the detail, the list is asked for until it comes.
    if (isPassingFailure(error)) void fetchGroupList();
    return undefined;
  }
}

/** Answers the group once it is stored, or nothing when it could not be had. */
export const fetchGroupDetail = async (
  groupId: string | null | undefined,
  onFailure?: FailureListener,
): Promise<GroupPatch | undefined> => (groupId ? fetchGroup("fetchGroupDetail", groupId, onFailure) : undefined);

/** The same for the chat of a planner item. */
export const fetchGroupCagendarDetail = async (groupId: string | null | undefined): Promise<GroupPatch | undefined> =>
  groupId ? fetchGroup("fetchGroupCagendarDetail", groupId) : undefined;
