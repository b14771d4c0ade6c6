import type { MessagePatch } from "@/database/records/Message";
import { isOwnMessage } from "./isOwnMessage";

type Unsent = Pick<MessagePatch, "id" | "group_id" | "creator_id" | "created_at" | "content">;

const keyOf = ({ group_id, created_at }: Unsent) => `${group_id} ${new Date(created_at ?? 0).getTime()}`;

/** A service that sets `created_at` itself can give one message the same millisecond in which the next was written. */
const hasOtherText = ({ content }: Unsent, message: MessagePatch): boolean =>
  content !== undefined &&
  !message.is_edited &&
  !message.is_recalled &&
  (content?.message ?? "") !== (message.content?.message ?? "");

/**
 * Returns the id of the unsent row for each message from the service. They are matched by `created_at`. If the service
 * changes that, only the answer to the sending can match them.
 *
 * It takes all messages at once, because Dexie loses a transaction after a hundred awaits in a row that are not for the
 * database.
 */
export async function matchUnsentRows(
  unsentMessages: readonly Unsent[],
  messages: readonly MessagePatch[],
): Promise<Map<string, string>> {
  const unsentIds = new Map<string, string>();
  if (unsentMessages.length === 0) return unsentIds;

  const unsentByKey = new Map(unsentMessages.map((unsent) => [keyOf(unsent), unsent]));
  for (const message of messages) {
    const unsent = message?.message_id ? unsentByKey.get(keyOf(message)) : undefined;
    if (!unsent || hasOtherText(unsent, message)) continue;
    if (message.creator_id === unsent.creator_id || (await isOwnMessage(message, unsent.group_id ?? ""))) {
      unsentIds.set(message.id, unsent.id);
    }
  }
  return unsentIds;
}
