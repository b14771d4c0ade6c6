import { getMessagesBeyond } from "@/database/repositories/messageQueries";
import { isBeforeDay } from "@/formats/dates/comparisons";

export interface ChatDay {
  date: Date;
  /** The number of the day's first message. */
  messageId: number;
  isOldest: boolean;
}

/**
 * Finds the latest day with a message below that number. Message numbers and times rise together, so a binary search
 * finds the day's beginning, in some fifteen small reads even in a long chat.
 */
export async function findDayBefore(groupId: string, messageNumber: number): Promise<ChatDay | undefined> {
  const getNewestBelow = async (limit: number) => (await getMessagesBeyond(groupId, limit, "older", 1))[0];
  const last = await getNewestBelow(messageNumber);
  if (!last) return undefined;

  let first = last.message_id;
  // All messages up to this number are older than the day.
  let before = 0;
  while (first - before > 1) {
    const middle = Math.floor((before + first) / 2);
    const found = await getNewestBelow(middle + 1);
    if (found && !isBeforeDay(found.delivered_at, last.delivered_at)) first = found.message_id;
    else before = middle;
  }
  return { date: last.delivered_at, messageId: first, isOldest: !(await getNewestBelow(first)) };
}
