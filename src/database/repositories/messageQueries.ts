import { database } from "@/database/database";
import { BY_GROUP_AND_FILE_COUNT, BY_GROUP_AND_LINK, type Message, MessageModel } from "@/database/records/Message";
import { compareMessages, getDeliveredNumber, isMessageListed } from "@/database/records/messageOrder";
import { normalizeForSearch } from "@/formats/searchText";
import { messagesBetween } from "./messagesBetween";
import { findRow } from "./rows";

/** Returns the messages with that number, or all of the group's without one. */
export const getMessage = (groupId: string, messageNumber?: number | null): Promise<Message[]> =>
  messagesBetween(groupId, messageNumber ?? undefined, messageNumber ?? undefined).toArray();

/** Not sorted. */
export const getMessagesWithFiles = (groupId: string): Promise<Message[]> =>
  database.table(MessageModel).where(BY_GROUP_AND_FILE_COUNT).between([groupId, 1], [groupId, Infinity]).toArray();

/** Not sorted. The upper bound is a list, because IndexedDB sorts lists after all texts. */
export const getMessagesWithLinks = (groupId: string): Promise<Message[]> =>
  database.table(MessageModel).where(BY_GROUP_AND_LINK).between([groupId, ""], [groupId, []]).toArray();

/** Returns nothing for an empty id, and rejects when there is no such row. */
export const getMessageById = async (id: string | null | undefined): Promise<Message | undefined> =>
  id ? findRow(MessageModel, id) : undefined;

/** Whether a delivered message is stored. If not, the group is fetched from its beginning, whatever its cursor is. */
export const hasStoredMessages = async (groupId: string): Promise<boolean> =>
  (await messagesBetween(groupId, 1).limit(1).primaryKeys()).length > 0;

/**
 * Returns up to `count` listed messages before or after a number, the nearest first. Only delivered ones are included.
 */
export async function getMessagesBeyond(
  groupId: string,
  messageNumber: number,
  direction: "older" | "newer",
  count: number,
): Promise<Message[]> {
  const listed: Message[] = [];
  let edge: number | undefined = messageNumber;
  // Filtered afterwards, because a filter in the query would fetch the rows one by one.
  while (edge !== undefined && listed.length < count) {
    const range =
      direction === "older" ? messagesBetween(groupId, 1, edge - 1).reverse() : messagesBetween(groupId, edge + 1);
    const rows: Message[] = await range.limit(count).toArray();
    listed.push(...rows.filter(isMessageListed));
    edge = rows.at(count - 1)?.message_id;
  }
  return listed.slice(0, count);
}

const MESSAGES_AT_ONCE = 1000;

/**
 * The listed messages from `first` to `last` inclusive, in the chat's order; without them, from its beginning or to its
 * end. Reads a long chat in portions, so that the window does not freeze.
 */
export async function getListedMessages(groupId: string, first?: Message, last?: Message): Promise<Message[]> {
  const rows: Message[] = [];
  let from = Math.max(first?.message_id ?? 0, 1);
  for (;;) {
    const highest = last && last.message_id > 0 ? last.message_id : Infinity;
    const portion = await messagesBetween(groupId, from, highest).limit(MESSAGES_AT_ONCE).toArray();
    rows.push(...portion);
    if (portion.length < MESSAGES_AT_ONCE) break;
    from = (portion.at(-1)?.message_id ?? from) + 1;
  }
  rows.push(...(await messagesBetween(groupId, -Infinity, 0).toArray()));
  return rows
    .filter(
      (message) =>
        isMessageListed(message) &&
        (!first || compareMessages(first, message) <= 0) &&
        (!last || compareMessages(message, last) <= 0),
    )
    .sort(compareMessages);
}

/** The newest listed message that is not scheduled. */
export async function getNewestDelivered(groupId: string, below = Infinity): Promise<Message | undefined> {
  const [newest] = await getMessagesBeyond(groupId, below, "older", 1);
  return !newest || getDeliveredNumber(newest) ? newest : getNewestDelivered(groupId, newest.message_id);
}

/** The group's listed messages that contain the text, newest first. */
export async function searchMessages(groupId: string, text: string): Promise<Message[]> {
  const wanted = normalizeForSearch(text);
  return (await getMessage(groupId))
    .filter((message) => isMessageListed(message) && message.search_origin_message?.includes(wanted))
    .reverse();
}
