import { getChatRepository } from "@/database/repositories/ChatRepository";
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
  const current = changed.filter((group) => !news.changedGroupIds.has(group?.id));
  assertStored(await getChatRepository().createOrUpdateGroups(current));
  // A new message brings a deleted one-to-one chat back.
  const stillRemovedIds = removedIds.filter((id) => !news.activeGroupIds.has(id));
  assertStored(await removeGroups(stillRemovedIds));

  if (current.length < changed.length || stillRemovedIds.length < removedIds.length) void fetchGroupList();
  else setLastFetchedGroup(answer.last_updated_at);
}

const groupList = new SharedRequest("fetchGroupList", (isAbandoned) =>
  withNews((news) => fetchChangedGroups(news, isAbandoned)),
);

/** Brings what has changed since the last time. Answers whether it went through. */
export const fetchGroupList = async (): Promise<boolean> => hasToken() && groupList.run();

export const abandonGroupListFetch = (): void => groupList.abandon();
