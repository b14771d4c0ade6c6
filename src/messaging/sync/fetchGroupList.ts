import { create } from "zustand";
import { storeFetchedGroups } from "@/database/repositories/groups";
import { storeFetched } from "@/database/repositories/storeFetched";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { getLastFetchedGroup, setLastFetchedGroup } from "@/foundation/storage/cursors";
import { hasToken } from "@/foundation/storage/session";
import { assertStored } from "@/messaging/assertStored";
import { ChatService } from "@/services/api/ChatService";
import { SharedRequest } from "@/services/requests/SharedRequest";
import { type ChatChanges, guardChatAnswer, removeGroups } from "./ChatChanges";

/** The last session in which the list was fetched. */
const useFetchedSession = create<number | undefined>(() => undefined);

/** False after a sign-in until the first answer is stored: before that, a list without groups says nothing. */
export const useIsGroupListKnown = (): boolean =>
  useFetchedSession() === getSessionNumber() || getLastFetchedGroup() !== undefined;

async function fetchChangedGroups(changes: ChatChanges, isAbandoned: () => boolean): Promise<void> {
  const cursor = getLastFetchedGroup();
  const answer = await ChatService.fetchGroups({ updated_at: cursor });
  const hasNewerAnswer = isAbandoned() && cursor !== getLastFetchedGroup();
  if (hasNewerAnswer) return;

  const [changed, removedIds] = [answer.groups ?? [], answer.delete_group_ids ?? []];
  let isOvertaken = false;
  function hasChanged(groupId: string, groupIds: ReadonlySet<string>): boolean {
    isOvertaken ||= groupIds.has(groupId);
    return groupIds.has(groupId);
  }
  assertStored(await storeFetchedGroups(changed, (id) => hasChanged(id, changes.changedGroupIds)));
  // Spares a deleted one-to-one chat in which a message has arrived meanwhile, because that brings it back.
  const remove = (ids: readonly string[]) => removeGroups(ids.filter((id) => !hasChanged(id, changes.activeGroupIds)));
  assertStored(await storeFetched(removedIds, remove));

  if (isOvertaken) void fetchGroupList();
  else setLastFetchedGroup(answer.last_updated_at);
  useFetchedSession.setState(getSessionNumber(), true);
}

const groupList = new SharedRequest("fetchGroupList", (isAbandoned) =>
  guardChatAnswer((changes) => fetchChangedGroups(changes, isAbandoned)),
);

/** Fetches the groups that have changed since the last fetch. Returns whether it succeeded. */
export const fetchGroupList = async (): Promise<boolean> => hasToken() && groupList.run();

export const abandonGroupListFetch = (): void => groupList.abandon();
