import { getMessagesBeyond } from "@/database/repositories/messageQueries";
import { isBeforeDay } from "@/formats/dates/comparisons";

export interface ChatDay {
  date: Date;
  /** The number of the day's first message. */
  messageId: number;
  isOldest: boolean;
}

/**
 * The latest day that has a message below that number. Numbers and times rise together, so the day's beginning is
 * found by halving, in some fifteen small reads however long the chat is.
 */
export async function findDayBefore(groupId: string, messageNumber: number): Promise<ChatDay | undefined> {
  const getNewestBelow = async (limit: number) => (await getMessagesBeyond(groupId, limit, "older", 1))[0];
  const last = await getNewestBelow(messageNumber);
  if (!last) return undefined;

  let first = last.message_id;
  // No message up to this number belongs to the day.
  let before = 0;
  while (first - before > 1) {
    const middle = Math.floor((before + first) / 2);
    const found = await getNewestBelow(middle + 1);
    if (found && !isBeforeDay(found.delivered_at, last.delivered_at)) first = found.message_id;
    else before = middle;
  }
  return { date: last.delivered_at, messageId: first, isOldest: !(await getNewestBelow(first)) };
}
