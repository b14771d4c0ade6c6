/*
 * Tracks how far each member has received and seen a chat, as two message numbers on the
 * membership, and tells the active members when one rises. A number from the request first passes
 * namedMark, which bounds it by the chat's last message. Seeing goes through markSeen, which pulls
 * the received mark along, whereas a received receipt moves its own mark alone.
 */
import { Refusal } from "@local/service/http/Refusal";
import type { Call, Routes } from "@local/service/http/Route";
import type { ServiceState } from "@local/service/ServiceState";
import { activeMemberIds, type Chat, type Member, markChanged } from "./Chat";
import { namedChat } from "./namedInCall";

function namedMark(call: Call) {
  const { chat, member } = namedChat(call);
  const messageId = call.body.integer("message_id");
  // A mark beyond the last number would cover messages yet to come: at 9 in a chat of 5, receipts
  // for 6 to 9 would be ignored.
  if (messageId > chat.lastNumber) throw new Refusal(404, "This message does not exist.");
  return { chat, member, messageId };
}

/** A seen mark only rises: a late receipt must not make a read message unread. */
function markSeen(state: ServiceState, chat: Chat, member: Member, messageId: number) {
  if (messageId <= member.latestSeen) return;
  member.latestSeen = messageId;
  // What was seen was also received. Received 3 and seen 5 gives 5, but received 7 stays 7.
  member.latestReceived = Math.max(member.latestReceived, messageId);
  markChanged(state, chat);
  const { connections } = state;
  connections.push(activeMemberIds(chat), `UserSeenMessage_${chat.id}`, { uid: member.userId, message_id: messageId });
  connections.push([member.userId], "MyselfSeenMessage", { group_id: chat.id, message_id: messageId });
}

export const receiptRoutes: Routes = {
  "message/seen"(call) {
    const { chat, member, messageId } = namedMark(call);
    markSeen(call.state, chat, member, messageId);
  },

  "message/received"(call) {
    const { chat, member, messageId } = namedMark(call);
    // A late or repeated receipt ends here, so the mark cannot fall and no event is sent twice.
    if (messageId <= member.latestReceived) return;
    member.latestReceived = messageId;
    const receipt = { group_id: chat.id, uid: member.userId, message_id: messageId };
    call.state.connections.push(activeMemberIds(chat), "UserReceivedMessage", receipt);
  },

  "group/mark-as-read"({ state, me }) {
    for (const chat of state.chats.values()) {
      const member = chat.members.get(me.id);
      // Chats that are already read to the end return early in markSeen and cause no events.
      if (member && !member.removedAt) markSeen(state, chat, member, chat.lastNumber);
    }
  },
};
