import type { Message, MessagePatch } from "./Message";
import { MessageType } from "./MessageType";

type Ordered = Pick<MessagePatch, "message_id" | "created_at">;

const timeOf = (message: Ordered) => new Date(message.created_at ?? 0).getTime();

/** The order of reading: delivered messages by number, then the unsent ones as they were written, then the scheduled. */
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

/** Stays the same when the service's message replaces the unsent row, so that a list keeps the element. */
export const getMessageKey = (message: Message): string => message.row_key ?? message.id;

/** Whether lists of messages show it. */
export const isMessageListed = (message: Message): boolean =>
  message.is_hide === false && message.type !== MessageType.EVENT;
