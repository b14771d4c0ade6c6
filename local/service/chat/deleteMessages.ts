/*
 * Takes messages out of a chat, delivered or still scheduled: it cancels pending timers, filters
 * the list, marks the change, and then sends each active member just the numbers that this member
 * could read, or nothing if there are none.
 */
import type { ServiceState } from "@local/service/ServiceState";
import { activeMembers, type Chat, canRead, type Message, markChanged } from "./Chat";
import { unschedule } from "./delivery";

export function deleteMessages(state: ServiceState, chat: Chat, messages: Message[]) {
  for (const message of messages) unschedule(state, chat, message);
  chat.messages = chat.messages.filter((message) => !messages.includes(message));
  markChanged(state, chat);
  for (const member of activeMembers(chat)) {
    const numbers = messages.filter((message) => canRead(member, message)).map((message) => message.message_id);
    if (numbers.length === 0) continue;
    state.connections.push([member.userId], "GroupDeletedMessages", { gid: chat.id, deleted_message_ids: numbers });
  }
}
