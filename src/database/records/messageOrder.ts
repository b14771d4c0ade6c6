import type { Message, MessagePatch } from "./Message";
import { MessageType } from "./MessageType";

type Ordered = Pick<MessagePatch, "message_id" | "created_at">;

const timeOf = (message: Ordered) => new Date(message.created_at ?? 0).getTime();

/** The order of reading: by number, then the unsent messages as they were written, then those with a negative number. */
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

/** The service holds it until its `schedule_at`. Which number it has meanwhile is the service's affair. */
export const isWaiting = ({ message_id, schedule_at, is_recalled }: Message): boolean =>
  message_id !== 0 && schedule_at !== null && !is_recalled;

/** For the chat list, the marks and the search for gaps: 0 until it is delivered, whichever number it waits under. */
export const getDeliveredNumber = (message: Pick<MessagePatch, "message_id" | "schedule_at">): number =>
  message.schedule_at ? 0 : Math.max(message.message_id ?? 0, 0);

/** Whether lists of messages show it. One that was recalled before its time leaves no trace. */
export const isMessageListed = (message: Message): boolean =>
  message.is_hide === false && message.type !== MessageType.EVENT && !(message.is_recalled && message.schedule_at);
