import type { Message } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";
import { isMessageListed } from "@/database/records/messageOrder";
import { dateValue } from "@/formats/dates/dateValue";

/** Only texts are searched: no captions, no file names. */
export const isSearchHit = (message: Message, keyWord: string): boolean =>
  message.type === MessageType.TEXT &&
  !message.is_recalled &&
  isMessageListed(message) &&
  (message.content?.message?.toLowerCase().includes(keyWord.toLowerCase()) ?? false);

/** Either may be empty. A scheduled message counts by the day of its delivery. */
export const isSearchResult = (message: Message, keyWord: string, day: string): boolean =>
  (keyWord ? isSearchHit(message, keyWord) : isMessageListed(message)) &&
  (!day || (Boolean(message.delivered_at) && dateValue(day).isSame(message.delivered_at, "day")));
