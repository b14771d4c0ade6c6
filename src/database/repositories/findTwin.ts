import type { MessagePatch } from "@/database/records/Message";
import { isOwnMessage } from "./isOwnMessage";

type Unsent = Pick<MessagePatch, "group_id" | "creator_id"> & { created_at: Date };

/** What the service has made of an unsent message. It has another id, and is told only by `created_at`. */
export async function findTwin(unsent: Unsent, messages: readonly MessagePatch[]): Promise<MessagePatch | undefined> {
  for (const message of messages) {
    if (!message?.message_id || !message.group_id || message.group_id !== unsent.group_id) continue;
    if (new Date(message.created_at ?? 0).getTime() !== unsent.created_at.getTime()) continue;
    if (message.creator_id === unsent.creator_id || (await isOwnMessage(message, message.group_id))) return message;
  }
  return undefined;
}
