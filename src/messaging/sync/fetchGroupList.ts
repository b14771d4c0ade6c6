import type { GroupPatch } from "@/database/records/Group";
import { getChatRepository } from "@/database/repositories/ChatRepository";
import { storeFetched } from "@/database/repositories/storeFetched";
import { getLastFetchedGroup, setLastFetchedGroup } from "@/foundation/storage/cursors";
import { hasToken } from "@/foundation/storage/session";
import { assertStored } from "@/messaging/assertStored";
import { ChatService } from "@/services/api/ChatService";
import { type News, removeGroups, withNews } from "./overtaking";
import { SharedRequest } from "./SharedRequest";

async function fetchChangedGroups(news: News, isAbandoned: () => boolean): Promise<void> {
  const cursor = getLastFetchedGroup();
  const answer = await ChatService.fetchGroups({ updated_at: cursor });
  const hasNewerAnswer = isAbandoned() && cursor !== getLastFetchedGroup();
  if (hasNewerAnswer) return;

  const [changed, removedIds] = [answer.groups ?? [], answer.delete_group_ids ?? []];
  let isOvertaken = false;
  /** Asked inside each write, since the user's changes go before those that wait. */
  function stillTrue<Item>(items: readonly Item[], hasNews: (item: Item) => boolean): Item[] {
    isOvertaken ||= items.some(hasNews);
    return items.filter((item) => !hasNews(item));
  }
  const storeGroups = (groups: readonly GroupPatch[]) =>
    getChatRepository().createOrUpdateGroups(stillTrue(groups, (group) => news.changedGroupIds.has(group?.id)));
  assertStored(await storeFetched(changed, storeGroups));
  // A new message brings a deleted one-to-one chat back.
  const remove = (ids: readonly string[]) => removeGroups(stillTrue(ids, (id) => news.activeGroupIds.has(id)));
  assertStored(await storeFetched(removedIds, remove));

  if (isOvertaken) void fetchGroupList();
  else setLastFetchedGroup(answer.last_updated_at);
}

const groupList = new SharedRequest("fetchGroupList", (isAbandoned) =>
  withNews((news) => fetchChangedGroups(news, isAbandoned)),
);

/** Brings what has changed since the last time. Answers whether it went through. */
export const fetchGroupList = async (): Promise<boolean> => hasToken() && groupList.run();

export const abandonGroupListFetch = (): void => groupList.abandon();
