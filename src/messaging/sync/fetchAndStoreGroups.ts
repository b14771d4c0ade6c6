import type { GroupPatch } from "@/database/records/Group";
import { storeFetchedGroups } from "@/database/repositories/groups";
import { assertStored } from "@/messaging/assertStored";
import { guardChatAnswer } from "./ChatChanges";
import { fetchGroupList } from "./fetchGroupList";

/**
 * For any request that returns whole groups. A group that was left or changed meanwhile is not stored; the group list
 * is fetched instead. Rejects when the request or the write fails.
 */
export const fetchAndStoreGroups = (request: () => Promise<readonly GroupPatch[]>): Promise<void> =>
  guardChatAnswer(async ({ changedGroupIds }) => {
    const groups = await request();
    assertStored(await storeFetchedGroups(groups, (groupId) => changedGroupIds.has(groupId)));
    if (groups.some((group) => changedGroupIds.has(group?.id))) void fetchGroupList();
  });
