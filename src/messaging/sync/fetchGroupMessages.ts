import { sortMessagesById } from "@/database/records/messageOrder";
import { getChatRepository } from "@/database/repositories/ChatRepository";
import { clearLastFetchMessage, getLastFetchMessage, setLastFetchMessage } from "@/foundation/storage/cursors";
import { assertStored } from "@/messaging/assertStored";
import { finishCancellation, getDecidedCancellations } from "@/messaging/sending/cancelledMessages";
import { settleOwnMessages } from "@/messaging/sending/settleOwnMessages";
import { isGroupShown } from "@/messaging/store/chatStore";
import { ChatService } from "@/services/api/ChatService";
import type { ChangedMessages } from "@/services/api/chat/messageOperations";
import { getErrorCode } from "@/services/http/ApiError";
import { ResponseCode } from "@/services/http/ResponseCode";
import { markCompleteUpTo } from "./completeness";
import { SharedFetch } from "./SharedFetch";
import { showInChatList } from "./showInChatList";

async function requestChanges(groupId: string, isGroupStored: boolean): Promise<ChangedMessages> {
  try {
    return await ChatService.fetchMessages({ group_id: groupId, updated_at: getLastFetchMessage(groupId) });
  } catch (error) {
    // A one-to-one chat can be open before the service has created it.
    if (!isGroupStored && getErrorCode(error) === ResponseCode.NOT_FOUND) return {};
    throw error;
  }
}

async function fetchChangedMessages(groupId: string): Promise<void> {
  const repository = getChatRepository();
  const [group, hasMessages, [newestStored]] = await Promise.all([
    repository.getGroup(groupId),
    repository.hasStoredMessages(groupId),
    repository.getMessagesBeyond(groupId, Infinity, "older", 1),
  ]);
  if (!hasMessages) clearLastFetchMessage(groupId);
  const cancelledIds = getDecidedCancellations(groupId);

  const answer = await requestChanges(groupId, group !== null);
  const wasLeftMeanwhile = group && !(await repository.getGroup(groupId));
  if (wasLeftMeanwhile) return;

  // A long history is written in portions, and it is the newest that the reader waits for.
  const messages = sortMessagesById(answer.messages ?? []);
  assertStored(await repository.createOrUpdateMessages(messages));
  setLastFetchMessage(groupId, answer.last_updated_at);

  const newest = messages.find((message) => (message.message_id ?? 0) > 0);
  // The answer covers whatever was known to exist before it was asked for.
  const newestKnown = Math.max(newestStored?.message_id ?? 0, group?.current_message_id ?? 0);
  markCompleteUpTo(groupId, Math.max(newest?.message_id ?? 0, newestKnown));
  await settleOwnMessages(groupId, messages);
  for (const unsentId of cancelledIds) finishCancellation(unsentId);
  if (newest) await showInChatList(groupId, newest);
}

const fetchByGroup = new Map<string, SharedFetch>();

/** Brings what has changed in the group since the last time. Answers whether it went through. */
export async function fetchGroupMessages(groupId: string | null | undefined): Promise<boolean> {
  if (!groupId) return false;
  const fetch =
    fetchByGroup.get(groupId) ??
    new SharedFetch(
      "fetchGroupMessages",
      () => fetchChangedMessages(groupId),
      () => isGroupShown(groupId),
    );
  fetchByGroup.set(groupId, fetch);
  return fetch.run();
}

export const getPendingMessageFetch = (groupId: string): Promise<boolean> | undefined =>
  fetchByGroup.get(groupId)?.pending;

/** The next fetches will not wait for those that may hang on a dead line. */
export function abandonMessageFetches(): void {
  for (const fetch of fetchByGroup.values()) fetch.abandon();
  fetchByGroup.clear();
}
