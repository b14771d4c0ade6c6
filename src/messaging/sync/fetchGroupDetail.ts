import type { GroupPatch } from "@/database/records/Group";
import { storeFetchedGroups } from "@/database/repositories/groups";
import { logFailure } from "@/foundation/logFailure";
import { assertStored } from "@/messaging/assertStored";
import { ChatService } from "@/services/api/ChatService";
import { isPassingFailure } from "@/services/http/failureKinds";
import { SharedRequest } from "@/services/requests/SharedRequest";
import { guardChatAnswer, noteGroupChanged } from "./ChatChanges";
import { fetchGroupList } from "./fetchGroupList";

type Operation = "fetchGroupDetail" | "fetchGroupCagendarDetail";
type FailureListener = (error: unknown) => void;

async function fetchGroup(
  operation: Operation,
  groupId: string,
  onFailure?: FailureListener,
): Promise<GroupPatch | undefined> {
  try {
    const stored = await guardChatAnswer(async (changes) => {
      const group = await ChatService[operation]({ group_id: groupId });
      let isOvertaken = false;
      const isOutOfDate = () => {
        isOvertaken = changes.changedGroupIds.has(groupId);
        return isOvertaken;
      };
      assertStored(await storeFetchedGroups([group], isOutOfDate));
      return isOvertaken ? undefined : group;
    });
    return stored ?? (await fetchGroup(operation, groupId, onFailure));
  } catch (error) {
    logFailure(operation, error);
    onFailure?.(error);
    // Unlike this request, the group list is retried until it succeeds.
    if (isPassingFailure(error)) void fetchGroupList();
    return undefined;
  }
}

/** Returns the group once it is stored, or nothing when it could not be fetched. */
export const fetchGroupDetail = async (
  groupId: string | null | undefined,
  onFailure?: FailureListener,
): Promise<GroupPatch | undefined> => (groupId ? fetchGroup("fetchGroupDetail", groupId, onFailure) : undefined);

/** Like `fetchGroupDetail`, but rejects when the group could not be fetched. */
export async function requireGroupDetail(groupId: string): Promise<GroupPatch> {
  let failure: unknown;
  const group = await fetchGroupDetail(groupId, (error) => {
    failure = error;
  });
  if (!group) throw failure;
  return group;
}

/** Like `fetchGroupDetail`, for the chat of a planner item. */
export const fetchGroupCagendarDetail = async (groupId: string | null | undefined): Promise<GroupPatch | undefined> =>
  groupId ? fetchGroup("fetchGroupCagendarDetail", groupId) : undefined;

const refreshByGroup = new Map<string, SharedRequest>();

/** For a pushed change. Each answer contains all members, so the changes of a burst share a request. */
export async function refreshGroup(groupId: string | undefined): Promise<void> {
  if (!groupId) return;
  noteGroupChanged(groupId);
  const refresh =
    refreshByGroup.get(groupId) ??
    new SharedRequest("refreshGroup", async () => void (await fetchGroupDetail(groupId)));
  refreshByGroup.set(groupId, refresh);
  await refresh.run();
}

export function abandonGroupRefreshes(): void {
  for (const refresh of refreshByGroup.values()) refresh.abandon();
  refreshByGroup.clear();
}
