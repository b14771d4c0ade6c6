/**
 * A message that is taken back after it was posted may be at the service although it never arrived here. It is noted,
 * also over a restart, until it has arrived and been recalled or a fetch has shown that it is not there.
 */
import { type CancelledMessage, getChatStore } from "@/messaging/store/chatStore";
import { outbox } from "./outbox";

export const getCancellations = (groupId: string): CancelledMessage[] =>
  getChatStore().cancelledMessages.filter((message) => message.groupId === groupId);

/** Those whose request has ended: a fetch that begins now brings them if the service has them. */
export const getSettledCancellations = (groupId: string): string[] =>
  getCancellations(groupId)
    .map((message) => message.id)
    .filter((id) => !outbox.has(id));

export function noteCancelled(message: CancelledMessage): void {
  const { cancelledMessages, setCancelledMessages } = getChatStore();
  setCancelledMessages([...cancelledMessages, message]);
}

/** Answers whether any of them was noted, so that of two who find the same message only one recalls it. */
export function forgetCancelled(unsentIds: readonly string[]): boolean {
  const { cancelledMessages, setCancelledMessages } = getChatStore();
  const remaining = cancelledMessages.filter((message) => !unsentIds.includes(message.id));
  if (remaining.length === cancelledMessages.length) return false;
  setCancelledMessages(remaining);
  return true;
}
