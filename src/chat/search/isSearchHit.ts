import type { Message } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";
import { isMessageListed } from "@/database/records/messageOrder";

/** Only texts are searched: no captions, no file names. */
export const isSearchHit = (message: Message, keyWord: string): boolean =>
  message.type === MessageType.TEXT &&
  !message.is_recalled &&
  isMessageListed(message) &&
  (message.content?.message?.toLowerCase().includes(keyWord.toLowerCase()) ?? false);
