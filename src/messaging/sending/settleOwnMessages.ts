import type { MessagePatch } from "@/database/records/Message";
import { isOwnMessage } from "@/database/repositories/isOwnMessage";
import { finishCancellation, getCancellations } from "./cancelledMessages";
import { outbox } from "./outbox";

/** The service's message for that unsent row is stored: the next one may go out, and a cancelled one is recalled. */
export function settleOwnMessage(unsentId: string, message: MessagePatch): void {
  outbox.get(unsentId)?.markArrived();
  finishCancellation(unsentId, message.message_id);
}

/** For stored messages that came by push or fetch. They tell their unsent row only by `created_at`. */
export async function settleOwnMessages(groupId: string, messages: readonly MessagePatch[]): Promise<void> {
  const unsentIdByTime = new Map(getCancellations(groupId).map(({ id, createdAt }) => [createdAt, id]));
  for (const { message } of outbox.values()) {
    if (message.group_id === groupId) unsentIdByTime.set(message.created_at.getTime(), message.id);
  }
  if (unsentIdByTime.size === 0) return;

  for (const message of messages) {
    const unsentId = unsentIdByTime.get(new Date(message.created_at ?? 0).getTime());
    if (unsentId && (await isOwnMessage(message, groupId))) settleOwnMessage(unsentId, message);
  }
}
