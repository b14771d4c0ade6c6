import type { GroupPatch } from "@/database/records/Group";
import { createOrUpdateGroups } from "@/database/repositories/groups";
import { storeFetched } from "@/database/repositories/storeFetched";
import { assertStored } from "@/messaging/assertStored";
import { guardChatAnswer } from "./ChatChanges";
import { fetchGroupList } from "./fetchGroupList";

/**
 * For any request that returns whole groups. A group that was left or changed meanwhile is not stored; the group list
 * is fetched instead. Rejects when the request or the write fails.
 */
export const fetchAndStoreGroups = (request: () => Promise<readonly GroupPatch[]>): Promise<void> =>
  guardChatAnswer(async ({ changedGroupIds }) => {
    let isOvertaken = false;
    const store = (groups: readonly GroupPatch[]) => {
      const current = groups.filter((group) => !changedGroupIds.has(group?.id));
      isOvertaken ||= current.length < groups.length;
      return createOrUpdateGroups(current);
    };
    assertStored(await storeFetched(await request(), store));
    if (isOvertaken) void fetchGroupList();
  });
