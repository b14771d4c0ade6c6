import type { Message, MessagePatch } from "./Message";
import { MessageType } from "./MessageType";

type Ordered = Pick<MessagePatch, "message_id" | "created_at">;

const timeOf = (message: Ordered) => new Date(message.created_at ?? 0).getTime();

/** The order in a chat: by number, then unsent messages by time, then scheduled ones, which have a negative number. */
export function compareMessages(one: Ordered, other: Ordered): number {
  const first = one.message_id ?? 0;
  const second = other.message_id ?? 0;
  if (first === second) return timeOf(one) - timeOf(other);
  if (first > 0 && second > 0) return first - second;
  return second - first;
}

/** Newest first. */
export const sortMessagesById = <Item extends Ordered>(messages: readonly Item[]): Item[] =>
  messages.toSorted((one, other) => compareMessages(other, one));

/** A key for lists. It stays the same when the service's message replaces the unsent row, so the element is kept. */
export const getMessageKey = (message: Message): string => message.row_key ?? message.id;

/** Whether the message is scheduled and not delivered yet. Its number says nothing about that. */
export const isWaiting = ({ message_id, schedule_at, is_recalled }: Message): boolean =>
  message_id !== 0 && schedule_at !== null && !is_recalled;

/** The message's number, or 0 until it is delivered, even if a scheduled message has a number already. */
export const getDeliveredNumber = (message: Pick<MessagePatch, "message_id" | "schedule_at">): number =>
  message.schedule_at ? 0 : Math.max(message.message_id ?? 0, 0);

/** Whether lists show the message. A scheduled message that was recalled before its delivery is not shown. */
export const isMessageListed = (message: Message): boolean =>
  message.is_hide === false && message.type !== MessageType.EVENT && !(message.is_recalled && message.schedule_at);
