/*
 * Builds messages and puts them at the end of a chat. A message from `createMessage` belongs to no
 * list yet and has the number 0; `appendMessage` gives it its number and its change stamp. History
 * lines take the same path as other messages.
 */
import { randomUUID } from "node:crypto";
import type { ServiceState } from "@local/service/ServiceState";
import { type Chat, type Message, markChanged } from "./Chat";

export function createMessage(
  chat: Chat,
  creatorId: string,
  type: string,
  content: Message["content"],
  time = Date.now(),
): Message {
  const createdAt = new Date(time).toISOString();
  return {
    id: randomUUID(),
    message_id: 0,
    group_id: chat.id,
    creator_id: creatorId,
    // History lines name the account, also in open chats.
    profile: type === "HISTORY" ? undefined : chat.members.get(creatorId)?.profile,
    type,
    content,
    mentions: [],
    reactions: {},
    is_edited: false,
    is_recalled: false,
    schedule_at: null,
    created_at: createdAt,
    delivered_at: createdAt,
    updated_at: 0,
  };
}

export const createHistoryLine = (chat: Chat, actorId: string, action: string, members: string[] = [], time?: number) =>
  createMessage(chat, actorId, "HISTORY", { action, data: { members } }, time);

/** Gives the message the chat's next number. Telling the members is left to the caller. */
export function appendMessage(state: ServiceState, chat: Chat, message: Message): Message {
  // The counter starts at 0, so the first message gets number 1. It must rise before it is read,
  // or two messages would share a number.
  chat.lastNumber += 1;
  message.message_id = chat.lastNumber;
  chat.messages.push(message);
  // Senders have seen their own message, so it must not count as unread for them. A creator who is
  // not in the chat is skipped.
  const sender = chat.members.get(message.creator_id);
  if (sender) {
    sender.latestSeen = chat.lastNumber;
    sender.latestReceived = chat.lastNumber;
  }
  markChanged(state, chat, message);
  return message;
}
