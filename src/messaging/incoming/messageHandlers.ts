/** The pushed events that bring a whole message. */
import type { MessagePatch } from "@/database/records/Message";
import { getChatRepository } from "@/database/repositories/ChatRepository";
import { isOwnMessage } from "@/database/repositories/isOwnMessage";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { attempt } from "@/foundation/attempt";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { isMyUid } from "@/foundation/storage/session";
import { assertStored } from "@/messaging/assertStored";
import { settleOwnMessages } from "@/messaging/sending/settleOwnMessages";
import { fetchGroupDetail } from "@/messaging/sync/fetchGroupDetail";
import { followNumber } from "@/messaging/sync/followNumber";
import { noteGroupActive, noteGroupChanged, removeGroups } from "@/messaging/sync/overtaking";
import { showInChatList } from "@/messaging/sync/showInChatList";
import { ChatService } from "@/services/api/ChatService";
import { assertSameSession } from "@/services/http/sendRequest";
import { GroupHistoryAction } from "@/services/socket/GroupHistoryAction";
import { notifyOfMessage } from "./notifyOfMessage";

async function storePushedMessage(groupId: string, message: MessagePatch): Promise<void> {
  noteGroupActive(groupId);
  assertStored(await getChatRepository().createOrUpdateMessages([message]));
  followNumber(groupId, message.message_id ?? 0);
  await settleOwnMessages([message]);
}

/** A receipt that is lost is made good by the next. */
const sendReceivedMessage = (groupId: string, messageNumber: number): Promise<unknown> =>
  ChatService.sendReceivedMessage({ group_id: groupId, message_id: messageNumber }).catch(() => undefined);

export async function handleMessage(groupId: string, message: MessagePatch): Promise<void> {
  const sessionNumber = getSessionNumber();
  const messageNumber = message.message_id ?? 0;
  await storePushedMessage(groupId, message);
  const group = await showInChatList(groupId, message);
  // Who writes has read what came before.
  if (message.creator_id) await getChatRepository().updateMemberSeenMessage(groupId, message.creator_id, messageNumber);
  const isOwn = await isOwnMessage(message, groupId);
  // A fetch of the group that a sign-out has cut off looks like one that failed, after which we go on.
  assertSameSession(sessionNumber);

  await attempt("handleMessage", () => eventBus.emit(AppEvent.NEW_MESSAGE, { groupId, message }));
  void sendReceivedMessage(groupId, messageNumber);
  if (!isOwn) await notifyOfMessage(message, group);
}

/** An edit, a reaction, a vote, or a message that waits for its time. */
export async function handleUpdatedMessage(groupId: string, message: MessagePatch): Promise<void> {
  await storePushedMessage(groupId, message);
  await showInChatList(groupId, message);
}

export async function refreshGroup(groupId: string | undefined): Promise<void> {
  if (!groupId) return;
  noteGroupChanged(groupId);
  await fetchGroupDetail(groupId);
}

export async function handleHistoryLine(groupId: string, line: MessagePatch): Promise<void> {
  const repository = getChatRepository();
  const { action, data } = line.content ?? {};
  if (action === GroupHistoryAction.GROUP_REMOVED_MEMBERS && data?.members?.some((id) => isMyUid(id))) {
    await removeGroups([groupId]);
    return;
  }

  await storePushedMessage(groupId, line);
  if (action !== GroupHistoryAction.GROUP_FINISHED) {
    void refreshGroup(groupId);
    return;
  }
  noteGroupChanged(groupId);
  if (await repository.getGroup(groupId)) await repository.createOrUpdateGroups([{ id: groupId, is_hidden: true }]);
}
