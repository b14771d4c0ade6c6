/*
 * Brings a group's messages up to date from a stored cursor, with one shared request per group. An
 * answer passes through a fixed order: rows, cursor, history mark, completeness, then own messages
 * and the chat list. A failure on the way rejects, so the cursor never runs ahead of the rows and
 * a repeated fetch asks for the same changes again.
 */
import { database } from "@/database/database";
import { MESSAGES_PER_PAGE } from "@/database/observation/PagedMessages";
import type { MessagePatch } from "@/database/records/Message";
import { getDeliveredNumber, sortMessagesById } from "@/database/records/messageOrder";
import { deleteCancelledMessage } from "@/database/repositories/cancellations";
import { getGroup, markHistoryStored } from "@/database/repositories/groups";
import { getNewestDelivered, hasStoredMessages } from "@/database/repositories/messageQueries";
import { createOrUpdateMessages } from "@/database/repositories/messages";
import { storeFetched } from "@/database/repositories/storeFetched";
import { clearLastFetchMessage, getLastFetchMessage, setLastFetchMessage } from "@/foundation/storage/cursors";
import { coverWindow } from "@/kit/feedback/loading";
import { assertStored } from "@/messaging/assertStored";
import { getDecidedCancellations } from "@/messaging/sending/cancelledMessages";
import { markOwnArrived } from "@/messaging/sending/markOwnArrived";
import { isGroupShown } from "@/messaging/store/chatStore";
import { ChatService } from "@/services/api/ChatService";
import type { ChangedMessages } from "@/services/api/chat/messageOperations";
import { getErrorCode } from "@/services/http/ApiError";
import { ResponseCode } from "@/services/http/ResponseCode";
import { SharedRequest } from "@/services/requests/SharedRequest";
import { guardChatAnswer } from "./ChatChanges";
import { markCompleteUpTo } from "./completeness";
import { fetchGroupIfNew, showIfListed } from "./showInChatList";

async function requestChanges(groupId: string, isGroupStored: boolean): Promise<ChangedMessages> {
  try {
    return await ChatService.fetchMessages({ group_id: groupId, updated_at: getLastFetchMessage(groupId) });
  } catch (error) {
    // A one-to-one chat can be open before the service has created it.
    if (!isGroupStored && getErrorCode(error) === ResponseCode.NOT_FOUND) return {};
    throw error;
  }
}

async function fetchChangedMessages(groupId: string, isAbandoned: () => boolean): Promise<void> {
  // Read before the request on purpose: a message pushed during it may lie behind a gap and must
  // not raise the number that counts as complete.
  const [group, hasMessages, newestStored, cancellations] = await Promise.all([
    getGroup(groupId),
    hasStoredMessages(groupId),
    getNewestDelivered(groupId),
    getDecidedCancellations(groupId),
  ]);
  // A cursor is worth something only if the older rows are here. Without rows or the history mark,
  // the whole history is requested.
  if (!hasMessages || !group?.has_history) clearLastFetchMessage(groupId);
  // A group that was unknown from the start does not count as left.
  const wasLeftMeanwhile = async () => group !== null && !(await getGroup(groupId));

  const answer = await requestChanges(groupId, group !== null);
  // A long history is stored in portions, the newest messages first, because those are shown first.
  const messages = sortMessagesById(answer.messages?.filter(Boolean) ?? []);
  const firstRows = messages.length > 2 * MESSAGES_PER_PAGE ? MESSAGES_PER_PAGE : 0;
  const store = async (portion: readonly MessagePatch[]) =>
    (await wasLeftMeanwhile()) || createOrUpdateMessages(portion);
  assertStored(await storeFetched(messages, store, { firstRows }));
  // The group may have been left during the write as well, and then it must not get a cursor
  // again.
  if (await wasLeftMeanwhile()) return;
  setLastFetchMessage(groupId, answer.last_updated_at);
  // Comes after the cursor: if the app stops in between, the missing mark merely causes another
  // full fetch.
  if (group && !group.has_history) await database.writeAfterUser(() => markHistoryStored(groupId));

  // The newest come first, so this finds the highest delivered number.
  const newest = messages.find((message) => getDeliveredNumber(message) > 0);
  // The answer is complete up to the newest message known before the request. After a reconnection, even that is
  // unsure.
  const newestKnown = Math.max(newestStored?.message_id ?? 0, group?.current_message_id ?? 0);
  // If only an edit of message 4 came back and 7 was known before, the group is complete up to 7.
  // An abandoned request proves nothing for the new connection.
  if (!isAbandoned()) markCompleteUpTo(groupId, Math.max(newest?.message_id ?? 0, newestKnown));
  for (const note of cancellations) await deleteCancelledMessage(note);
  await markOwnArrived(messages);
  if (!newest) return;
  await fetchGroupIfNew(groupId);
  await database.writeAfterUser(() => showIfListed(groupId, newest));
}

const fetchByGroup = new Map<string, SharedRequest>();

/** Fetches the messages that have changed since the last fetch. Returns whether it succeeded. */
export async function fetchGroupMessages(groupId: string | null | undefined, showsLoading = false): Promise<boolean> {
  if (!groupId) return false;
  const fetch =
    fetchByGroup.get(groupId) ??
    new SharedRequest(
      "fetchGroupMessages",
      (isAbandoned) => guardChatAnswer(() => fetchChangedMessages(groupId, isAbandoned)),
      () => isGroupShown(groupId),
    );
  fetchByGroup.set(groupId, fetch);
  if (!showsLoading) return fetch.run();
  // The overlay goes up at once and comes down whether the fetch succeeds or fails.
  return fetch.run().finally(coverWindow());
}

export const getPendingMessageFetch = (groupId: string): Promise<boolean> | undefined =>
  fetchByGroup.get(groupId)?.pending;

export function abandonMessageFetches(): void {
  for (const fetch of fetchByGroup.values()) fetch.abandon();
  // With the map emptied, the next call creates a new request that does not queue behind a hanging
  // one.
  fetchByGroup.clear();
}
