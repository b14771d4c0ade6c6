/*
 * Sends the requests for messages and bookmarks. `fetchMessages` brings a local copy up to date by
 * a cursor; most other message operations address one message by `group_id` and `message_id`
 * together. Bookmarks have ids of their own, used to rename or delete them.
 */
import type { MessagePatch } from "@/database/records/Message";
import type { OpaqueRecord } from "@/database/schema/columns";
import { inShape } from "@/services/http/neededData";
import { command, forOptional, forRecord, type OfGroup, type OfMessage } from "./chatClient";

/** The messages that changed since the cursor `updated_at`; all messages without one. */
export interface ChangedMessages {
  messages?: MessagePatch[];
  /**
   * Pass it as `updated_at` in the next `fetchMessages`, after the messages of this answer are
   * stored; otherwise a failure could lose them.
   */
  last_updated_at?: string;
}

export interface Bookmark extends OpaqueRecord {
  id: string;
  name?: string;
  /**
   * Can be missing or null, and so can its `message_id`, so check both before going to the
   * message.
   */
  message?: { message_id?: number } | null;
}

export interface BookmarkChange extends OfGroup {
  id: string;
  name: string;
}

/**
 * Used bare where one bookmark is returned and in brackets for the list.
 */
export const BOOKMARK_SHAPE = { id: "text!", name: "text", message: { message_id: "number" } } as const;

/**
 * `editMessage` makes the patch partial, but the join with `OfMessage` keeps `group_id` and
 * `message_id` required.
 */
export const messageOperations = {
  sendMessage: forRecord<MessagePatch, MessagePatch>("message/send", "id"),
  fetchMessages: forRecord<OfGroup & { updated_at?: string | number }, ChangedMessages>(
    "message/list",
    "messages",
    "last_updated_at",
  ),
  sendSeenMessage: command<OfMessage>("message/seen"),
  sendReceivedMessage: command<OfMessage>("message/received"),
  editMessage: forRecord<Partial<MessagePatch> & OfMessage, MessagePatch>("message/update", "id"),
  recallMessage: command<OfMessage>("message/recall"),
  deleteMessage: command<OfMessage>("message/delete"),
  toggleHideMessage: command<OfMessage>("message/toggle-hide"),
  reactMessage: command<OfMessage & { reaction_type: string }>("message/react"),
  sendScheduleNow: command<OfMessage>("message/send-schedule-now"),
  createBookMark: inShape(BOOKMARK_SHAPE, forRecord<OfMessage, Bookmark>("bookmark/create", "id")),
  fetchBookMark: inShape(
    { bookmarks: [BOOKMARK_SHAPE] },
    forRecord<OfGroup, { bookmarks?: Bookmark[] }>("bookmark/list"),
  ),
  updateBookMark: inShape(BOOKMARK_SHAPE, forRecord<BookmarkChange, Bookmark>("bookmark/update", "id")),
  deleteBookMark: forOptional<{ id: string }, boolean>("bookmark/delete"),
};
