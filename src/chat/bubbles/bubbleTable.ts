import type { ComponentType } from "react";
import { MessageType } from "@/database/records/MessageType";
import type { BubbleProperties } from "./BubbleProperties";
import { MessageDocument } from "./document/MessageDocument";
import { MessageHistory } from "./history/MessageHistory";
import { MessageImage } from "./media/MessageImage";
import { NoteBubble } from "./NoteBubble";
import { PreviewBubble } from "./PreviewBubble";
import { MessageSupport } from "./support/MessageSupport";
import { MessageText } from "./text/MessageText";

/**
 * Null for the types that are not shown. A bubble whose code comes on demand must hold its size meanwhile, or the
 * reader's place moves.
 */
export const BUBBLES: Record<MessageType, ComponentType<BubbleProperties> | null> = {
  [MessageType.TEXT]: MessageText,
  [MessageType.HISTORY]: MessageHistory,
  [MessageType.EVENT]: MessageHistory,
  [MessageType.MEDIA]: MessageImage,
  [MessageType.DOCUMENT]: MessageDocument,
  [MessageType.ALBUM]: PreviewBubble,
  [MessageType.BOT_SUPPORT]: MessageSupport,
  [MessageType.EXTEND_MESSAGE]: NoteBubble,
  [MessageType.CONTACT_MESSAGE]: PreviewBubble,
  [MessageType.PROFILE_MESSAGE]: PreviewBubble,
  [MessageType.LOCATION_MESSAGE]: PreviewBubble,
  [MessageType.POLL]: PreviewBubble,
  [MessageType.BUSINESS_CARD]: PreviewBubble,
  [MessageType.ADDRESS]: PreviewBubble,
  [MessageType.BANK_ACCOUNT]: PreviewBubble,
  [MessageType.AUDIO]: null,
  [MessageType.STICKER]: null,
  [MessageType.CONTACTS]: null,
  [MessageType.LOCATION]: null,
  [MessageType.SYSTEM_UPDATE]: null,
  [MessageType.BIRTHDAY]: null,
  [MessageType.NOTIFY_BIRTHDAY]: null,
  [MessageType.REACT]: null,
  [MessageType.SHARE_PRODUCT]: null,
  [MessageType.SHARE_SHOP]: null,
  [MessageType.HIDE]: null,
  [MessageType.RECALL]: null,
  [MessageType.EDIT]: null,
  [MessageType.PIN]: null,
  [MessageType.UNPIN]: null,
  [MessageType.UNPIN_EVENT]: null,
};
