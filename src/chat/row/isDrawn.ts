import { BUBBLES } from "@/chat/bubbles/bubbleTable";
import { getHistoryTextKey } from "@/chat/bubbles/history/getHistoryTextKey";
import { GroupType } from "@/database/records/GroupType";
import type { Message } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";

/** Whether a message has a row in a chat of that type. A memo folder shows only notes. */
export function isDrawn(message: Message, groupType: GroupType | null | undefined): boolean {
  const { type, is_recalled, message_id } = message;
  const isMemo = groupType === GroupType.MYSELF_FOLDER;
  if (!type || !Object.hasOwn(BUBBLES, type)) return false;
  if (is_recalled) return !isMemo;
  if (type !== MessageType.HISTORY && type !== MessageType.EVENT) return true;
  const isFirstOfOpenChat = groupType === GroupType.OPEN_CHAT && message_id === 1;
  return !isMemo && !isFirstOfOpenChat && getHistoryTextKey(message) !== undefined;
}
