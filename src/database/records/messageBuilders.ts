/** Builders for all messages that the user sends. They neither store nor send anything. */
import type { TimeInput } from "@/database/schema/columns";
import { isNotNullOrEmpty } from "@/foundation/emptiness";
import { generateUuid } from "@/foundation/generateUuid";
import type { MessagePatch } from "./Message";
import type {
  AlbumMessageData,
  LinkPreview,
  MessageContact,
  MessageContent,
  MessageData,
  MessageFile,
  MessageLocation,
} from "./MessageContent";
import { MessageState } from "./MessageState";
import { MessageType } from "./MessageType";

/**
 * Declares as required the fields that every builder fills in, so that callers can read
 * `created_at.getTime()` without a check.
 */
export interface UnsentMessage extends MessagePatch {
  group_id: string;
  creator_id: string;
  type: MessageType;
  created_at: Date;
  delivered_at: Date;
}

type ScheduleTime = TimeInput | null;
type Files = readonly MessageFile[];

/**
 * The last time handed out, in milliseconds. All builders share it through this module, so their
 * messages never have equal times among themselves.
 */
let latestTime = 0;

/** Never returns the same time twice, because `created_at` pairs a message from the service with its unsent row. */
function takeTime(): number {
  // If the clock still reads 1000 after 1000 was handed out, this gives 1001, and the next call
  // 1002. A clock that was set back is handled in the same way: the times go on rising by one
  // until it catches up.
  latestTime = Math.max(Date.now(), latestTime + 1);
  return latestTime;
}

function generateBaseMessage(
  groupId: string,
  creatorId: string,
  type: MessageType,
  scheduleAt?: ScheduleTime,
): UnsentMessage {
  // Taken once for both dates. A second call would make `delivered_at` at least a millisecond
  // later than `created_at`.
  const time = takeTime();
  // Without a schedule time the key `schedule_at` is absent from the result, not present with the
  // value undefined.
  return {
    id: generateUuid(),
    group_id: groupId,
    creator_id: creatorId,
    type,
    created_at: new Date(time),
    delivered_at: new Date(time),
    state: MessageState.STATE_SENDING,
    ...(isNotNullOrEmpty(scheduleAt) && { schedule_at: scheduleAt }),
  };
}

const build = (
  groupId: string,
  creatorId: string,
  type: MessageType,
  content: MessageContent,
  scheduleAt?: ScheduleTime,
): UnsentMessage => ({ ...generateBaseMessage(groupId, creatorId, type, scheduleAt), content });

/**
 * Fixes the type once and returns the builder for it. That builder takes no schedule time, so its
 * messages are always built for immediate sending.
 */
const dataBuilderOf = (type: MessageType) => (groupId: string, creatorId: string, data: MessageData) =>
  build(groupId, creatorId, type, { data });

export const messageBuilders = {
  generateBaseMessage,

  generateTextMessage(
    groupId: string,
    creatorId: string,
    text: string,
    webContent?: LinkPreview,
    mentions?: readonly string[],
    scheduleAt?: ScheduleTime,
    quotedMessageId?: number,
    quotedCreatorId?: string,
  ): UnsentMessage {
    // The object is there even when nothing is quoted, with both fields undefined, so its presence
    // does not tell whether the message is a quote; `message_id` does.
    const quoteMessage = { message_id: quotedMessageId, creator_id: quotedCreatorId };
    const content = { message: text.trim(), webContent, quoteMessage };
    return { ...build(groupId, creatorId, MessageType.TEXT, content, scheduleAt), mentions };
  },

  /** `fallbackFiles` are the attachments of an existing message, kept when no new ones are given. */
  generateExtendMessage(
    title: string | undefined,
    groupId: string,
    creatorId: string,
    text?: string,
    webContent?: LinkPreview,
    files: Files = [],
    medias: Files = [],
    fallbackFiles: Files = [],
  ): UnsentMessage {
    // Files come before medias. The fallback is used as a whole or not at all: one new file and no
    // medias gives just that file, without the earlier attachments.
    const given = [...files, ...medias];
    const content = { title, message: text?.trim(), webContent, files: given.length ? given : [...fallbackFiles] };
    return build(groupId, creatorId, MessageType.EXTEND_MESSAGE, content);
  },

  generateFileMessage(
    groupId: string,
    creatorId: string,
    files: Files,
    isDocument: boolean,
    scheduleAt?: ScheduleTime,
    fallbackFiles: Files = [],
    quotedMessageId?: number,
    quotedCreatorId?: string,
  ): UnsentMessage {
    const quoteMessage = { message_id: quotedMessageId, creator_id: quotedCreatorId };
    // A non-empty `files` goes into the content as the same array, while the fallback is copied.
    const content = { files: files.length ? files : [...fallbackFiles], quoteMessage };
    return build(groupId, creatorId, isDocument ? MessageType.DOCUMENT : MessageType.MEDIA, content, scheduleAt);
  },

  generateAlbumMessage: (groupId: string, creatorId: string, album: AlbumMessageData, scheduleAt?: ScheduleTime) =>
    build(groupId, creatorId, MessageType.ALBUM, { data: { ...album } }, scheduleAt),

  generateContactMessage: (groupId: string, creatorId: string, contact: MessageContact, type: MessageType) =>
    build(groupId, creatorId, type, { contact }),

  generateLocationMessage: (groupId: string, creatorId: string, location: MessageLocation, type: MessageType) =>
    build(groupId, creatorId, type, { location }),

  generateBusinessCardMessage: dataBuilderOf(MessageType.BUSINESS_CARD),
  generateAddressMessage: dataBuilderOf(MessageType.ADDRESS),
  generateBankAccountMessage: dataBuilderOf(MessageType.BANK_ACCOUNT),
};
