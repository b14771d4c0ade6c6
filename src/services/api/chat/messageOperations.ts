import type { MessagePatch } from "@/database/records/Message";
import type { OpaqueRecord } from "@/database/schema/columns";
import { type OfGroup, type OfMessage, operation } from "./chatClient";

/** What has changed since the cursor `updated_at`; everything when none was sent. */
export interface ChangedMessages {
  messages?: MessagePatch[];
  last_updated_at?: string;
}

export interface Bookmark extends OpaqueRecord {
  id: string;
}

export const messageOperations = {
  sendMessage: operation<MessagePatch, MessagePatch>("message/send"),
  fetchMessages: operation<OfGroup & { updated_at?: string | number }, ChangedMessages>("message/list"),
  sendSeenMessage: operation<OfMessage>("message/seen"),
  sendReceivedMessage: operation<OfMessage>("message/received"),
  editMessage: operation<Partial<MessagePatch> & OfMessage, MessagePatch>("message/update"),
  recallMessage: operation<OfMessage>("message/recall"),
  deleteMessage: operation<OfMessage>("message/delete"),
  reactMessage: operation<OfMessage & { reaction_type: string }>("message/react"),
  sendScheduleNow: operation<OfMessage>("message/send-schedule-now"),
  createBookMark: operation<OfMessage, Bookmark>("bookmark/create"),
  deleteBookMark: operation<{ id: string }>("bookmark/delete"),
};
