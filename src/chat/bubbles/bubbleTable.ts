import type { ComponentType } from "react";
import { MessageType } from "@/database/records/MessageType";
import { MessageAlbum } from "./album/MessageAlbum";
import type { BubbleProperties } from "./BubbleProperties";
import { MessageAddress } from "./cards/MessageAddress";
import { MessageBankAccount } from "./cards/MessageBankAccount";
import { MessageBusinessCard } from "./cards/MessageBusinessCard";
import { MessageLocation } from "./cards/MessageLocation";
import { MessageVote } from "./cards/MessageVote";
import { MessageContact, MessageProfile } from "./cards/PersonCard";
import { MessageDocument } from "./document/MessageDocument";
import { MessageHistory } from "./history/MessageHistory";
import { MessageImage } from "./media/MessageImage";
import { MessageExtend } from "./note/MessageExtend";
import { MessageSupport } from "./support/MessageSupport";
import { MessageText } from "./text/MessageText";

/**
 * Null for types that are not shown. A bubble whose code is loaded on demand must have its final size meanwhile, or the
 * messages would jump while being read.
 */
export const BUBBLES: Record<MessageType, ComponentType<BubbleProperties> | null> = {
  [MessageType.TEXT]: MessageText,
  [MessageType.HISTORY]: MessageHistory,
  [MessageType.EVENT]: MessageHistory,
  [MessageType.MEDIA]: MessageImage,
  [MessageType.DOCUMENT]: MessageDocument,
  [MessageType.ALBUM]: MessageAlbum,
  [MessageType.BOT_SUPPORT]: MessageSupport,
  [MessageType.EXTEND_MESSAGE]: MessageExtend,
  [MessageType.CONTACT_MESSAGE]: MessageContact,
  [MessageType.PROFILE_MESSAGE]: MessageProfile,
  [MessageType.LOCATION_MESSAGE]: MessageLocation,
  [MessageType.POLL]: MessageVote,
  [MessageType.BUSINESS_CARD]: MessageBusinessCard,
  [MessageType.ADDRESS]: MessageAddress,
  [MessageType.BANK_ACCOUNT]: MessageBankAccount,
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
