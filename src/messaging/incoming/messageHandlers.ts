/** Handles pushed events that contain a whole message. */
import { database } from "@/database/database";
import { GroupStatus } from "@/database/records/GroupStatus";
import type { MessagePatch } from "@/database/records/Message";
import { getDeliveredNumber } from "@/database/records/messageOrder";
import { createOrUpdateGroups, getGroup } from "@/database/repositories/groups";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { attempt } from "@/foundation/attempt";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { isMyUid } from "@/foundation/storage/session";
import { GroupQueue } from "@/messaging/GroupQueue";
import { markOwnArrived } from "@/messaging/sending/markOwnArrived";
import { noteGroupActive, noteGroupChanged, removeGroups } from "@/messaging/sync/ChatChanges";
import { closeGap } from "@/messaging/sync/closeGap";
import { refreshGroup } from "@/messaging/sync/fetchGroupDetail";
import { fetchGroupIfNew } from "@/messaging/sync/showInChatList";
import { ChatService } from "@/services/api/ChatService";
import { assertSameSession } from "@/services/http/sendRequest";
import { GroupHistoryAction } from "@/services/socket/SocketEventActions";
import { notifyOfMessage } from "./notifyOfMessage";
import { type Arrival, enterInNewChat, newMessagesOf, type Push, storePush } from "./storePushes";

/** Announces a chat's messages in their order, even if its group has to be fetched first. */
const announcements = new GroupQueue();

/** Ignores a failure, since the next receipt covers all earlier messages. */
const sendReceivedMessage = (groupId: string, messageNumber: number): Promise<unknown> =>
  ChatService.sendReceivedMessage({ group_id: groupId, message_id: messageNumber }).catch(() => undefined);

/**
 * A chat that was already stored comes with its group and the messages from others. For a new chat
 * the group is fetched first, and `enterInNewChat` then supplies both.
 */
async function announce(groupId: string, arrival: Arrival, sessionNumber: number): Promise<void> {
  const messages = newMessagesOf(arrival.pushes);
  // Edits and other updates announce nothing, so they end here, before a group would be fetched.
  if (messages.length === 0) return;
  if (!arrival.group) await fetchGroupIfNew(groupId);
  const { group, fromOthers } = arrival.group ? arrival : await enterInNewChat(groupId, arrival.pushes, sessionNumber);

  // One receipt covers the batch: for the numbers 2, 4 and 5, only 5 is sent. A message that was
  // not delivered yet has no positive number and gets none. Nobody waits for the receipt, so a
  // slow one does not delay the notifications.
  const newestNumber = Math.max(...messages.map(getDeliveredNumber));
  if (newestNumber > 0) void sendReceivedMessage(groupId, newestNumber);
  for (const message of messages) {
    // Checked again for each message, because the user may sign out during the awaits of the one
    // before.
    assertSameSession(sessionNumber);
    // Each step has its own `attempt`, so a failing listener costs neither the notification nor
    // the messages that follow.
    await attempt("handleMessage", () => eventBus.emit(AppEvent.NEW_MESSAGE, { groupId, message }));
    // `includes` compares by identity, so `fromOthers` has to hold the same objects as the pushes.
    if (fromOthers.includes(message)) await attempt("handleMessage", () => notifyOfMessage(message, group));
  }
}

/**
 * The common path of all pushed messages. Nothing is awaited before `storePush` is called, which
 * keeps the pushes in the order of their arrival.
 */
async function takeIn(push: Push): Promise<void> {
  const { groupId } = push;
  // Taken before the first await, so that a sign-out while storing is noticed afterwards and ends
  // the work.
  const sessionNumber = getSessionNumber();
  noteGroupActive(groupId);
  const arrival = (await storePush(push)).get(groupId);
  assertSameSession(sessionNumber);
  // Runs for every push, before the return below, since each one can show that earlier messages
  // are missing.
  closeGap(groupId, getDeliveredNumber(push.message));

  // Pushes are stored in batches. The rest is done once for each chat in the batch, by its last push.
  if (arrival?.pushes.at(-1) !== push) return;
  // The queue belongs to one chat, so waiting for a new chat's group does not hold up the
  // announcements of the others.
  await Promise.all([
    markOwnArrived(arrival.pushes.map(({ message }) => message)),
    announcements.add(groupId, () => announce(groupId, arrival, sessionNumber)),
  ]);
}

export const handleMessage = (groupId: string, message: MessagePatch): Promise<void> =>
  takeIn({ groupId, message, kind: "new" });

/** An edit, a reaction, a vote or a scheduled message. None of them adds the chat to the list. */
export const handleUpdatedMessage = (groupId: string, message: MessagePatch): Promise<void> =>
  takeIn({ groupId, message, kind: "updated" });

const storeAsFinished = (groupId: string): Promise<void> =>
  database.writeAfterUser(async () => {
    // Noted with the write, so that a group fetched before the chat was finished does not show it
    // again.
    noteGroupChanged(groupId);
    const finished = { id: groupId, is_hidden: true, status: GroupStatus.TEMPORARILY_FINISHED };
    // Without this check, an unknown chat would get a row with nothing but these three fields.
    if (await getGroup(groupId)) await createOrUpdateGroups([finished]);
  });

/**
 * A line about a change in the group, which is stored as a message and also changes the group
 * itself.
 */
export async function handleHistoryLine(groupId: string, line: MessagePatch): Promise<void> {
  const { action, data } = line.content ?? {};
  if (action === GroupHistoryAction.GROUP_REMOVED_MEMBERS && data?.members?.some((id) => isMyUid(id))) {
    // The user is no longer a member, so the chat is removed and the line is not stored.
    await database.writeAfterUser(() => removeGroups([groupId]));
    return;
  }
  // A finished chat is marked from the line alone, without a request. After any other action the
  // group is fetched again.
  await Promise.all([
    takeIn({ groupId, message: line, kind: "historyLine" }),
    action === GroupHistoryAction.GROUP_FINISHED ? storeAsFinished(groupId) : refreshGroup(groupId),
  ]);
}
