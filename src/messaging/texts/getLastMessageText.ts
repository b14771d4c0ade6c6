/*
 * Reduces a message to one line of plain text. A type with a fixed preview is answered first, then
 * a recall, and only then is the content read, according to the type. The result is made a string,
 * cut to the longest length and freed of line breaks, in that order, so a huge text is never
 * searched as a whole.
 */
import type { MessagePatch } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";
import { format } from "@/foundation/format";
import type { TextKey, Translate } from "@/locales/translator";
import { GroupHistoryAction } from "@/services/socket/SocketEventActions";

/**
 * These texts name only the kind of message and nothing of its content, so they can be shown for a
 * recalled message too.
 */
const FIXED_PREVIEWS: Partial<Record<MessageType, TextKey>> = {
  [MessageType.MEDIA]: "title_chat_last_message_media",
  [MessageType.DOCUMENT]: "title_chat_last_message_document",
  [MessageType.ALBUM]: "title_chat_last_message_album",
  [MessageType.LOCATION_MESSAGE]: "title_chat_last_message_history_location",
  [MessageType.CONTACT_MESSAGE]: "title_chat_last_message_contact",
  [MessageType.PROFILE_MESSAGE]: "title_chat_last_message_profile",
  [MessageType.BUSINESS_CARD]: "title_chat_last_message_business_card",
  [MessageType.POLL]: "title_chat_last_message_vote",
  [MessageType.BANK_ACCOUNT]: "title_chat_last_message_bank_account",
  [MessageType.ADDRESS]: "title_chat_last_message_address",
};

/** Other programs can send very long texts, and the browser lays out even the part of a line that is cut off. */
const LONGEST_PREVIEW = 1024;

/**
 * Undefined means that there is no preview, and the caller turns it into an empty line.
 */
function previewOf({ type, content, is_recalled }: Partial<MessagePatch>, t: Translate): string | undefined {
  // Only the table's own keys count. A type that happens to equal an inherited name, such as
  // "constructor", finds nothing.
  const fixed = type && Object.hasOwn(FIXED_PREVIEWS, type) && FIXED_PREVIEWS[type];
  if (fixed) return t(fixed);
  // Has to stay above the cases that read the content, or a recalled text would still be shown.
  if (is_recalled) return t("title_message_deleted");
  if (type === MessageType.TEXT) return content?.message;
  if (type === MessageType.BOT_SUPPORT) return content?.data?.message;
  if (type === MessageType.EVENT) return format(t("title_message_event_display"), content?.data?.content);
  if (type === MessageType.EXTEND_MESSAGE) {
    // An empty message counts as missing here: with message "" and title "Trip", the preview names
    // "Trip".
    return format(t("title_message_event_display"), content?.message || content?.title);
  }
  if (type !== MessageType.HISTORY) return undefined;
  // Every other history action gets the general notice.
  const isFinished = content?.action === GroupHistoryAction.GROUP_FINISHED;
  return t(isFinished ? "title_chat_last_message_history_finished" : "title_chat_last_message_history_noti");
}

/** The message in one line, for the chat list and notifications; "" for a type without a preview. */
export const getLastMessageText = (message: Partial<MessagePatch> | null | undefined, t: Translate): string =>
  String(previewOf(message ?? {}, t) ?? "")
    .slice(0, LONGEST_PREVIEW)
    .replace(/\r\n|[\r\n]/g, " ");
