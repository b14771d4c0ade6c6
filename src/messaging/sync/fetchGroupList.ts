import { getChatRepository } from "@/database/repositories/ChatRepository";
import { getLastFetchedGroup, setLastFetchedGroup } from "@/foundation/storage/cursors";
import { hasToken } from "@/foundation/storage/session";
import { assertStored } from "@/messaging/assertStored";
import { ChatService } from "@/services/api/ChatService";
import { SharedFetch } from "./SharedFetch";

async function fetchChangedGroups(): Promise<void> {
  const repository = getChatRepository();
  const answer = await ChatService.fetchGroups({ updated_at: getLastFetchedGroup() });
  assertStored(await repository.createOrUpdateGroups(answer.groups));
  assertStored(await repository.deleteGroups(answer.delete_group_ids));
  setLastFetchedGroup(answer.last_updated_at);
}

let groupListFetch: SharedFetch | undefined;

/** Brings what has changed since the last time. Answers whether it went through. */
export async function fetchGroupList(): Promise<boolean> {
  if (!hasToken()) return false;
  groupListFetch ??= new SharedFetch("fetchGroupList", fetchChangedGroups);
  return groupListFetch.run();
}

/** The next fetch will not wait for one that may hang on a dead line. */
export function abandonGroupListFetch(): void {
  groupListFetch?.abandon();
  groupListFetch = undefined;
}
