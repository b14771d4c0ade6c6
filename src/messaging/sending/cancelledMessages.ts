/**
 * A message that is taken back after it was posted may be at the service although it never arrived here. It is noted,
 * also over a restart, until it has been recalled there or a fetch has shown that it is not there.
 */
import { logFailure } from "@/messaging/attempt";
import { isPassingFailure } from "@/messaging/isPassingFailure";
import { type CancelledMessage, getChatStore } from "@/messaging/store/chatStore";
import { outbox } from "./outbox";
import { recallAtService } from "./recallAtService";

export const getCancellations = (groupId: string): CancelledMessage[] =>
  getChatStore().cancelledMessages.filter((message) => message.groupId === groupId);

/** The ids of those whose request has ended: a fetch that begins now brings them if the service has them. */
export const getDecidedCancellations = (groupId: string): string[] =>
  getCancellations(groupId)
    .map((message) => message.id)
    .filter((id) => !outbox.has(id));

export function noteCancelled(message: CancelledMessage): void {
  const { cancelledMessages, setCancelledMessages } = getChatStore();
  setCancelledMessages([...cancelledMessages, message]);
}

/**
 * Ends the note, if there is one, and recalls the message when it has a number. The note goes first, so that of two
 * who find the message only one recalls it. It comes back for the next fetch when the recall did not get through.
 */
export function finishCancellation(unsentId: string, foundNumber?: number | null): void {
  const { cancelledMessages, setCancelledMessages } = getChatStore();
  const cancelled = cancelledMessages.find((message) => message.id === unsentId);
  if (!cancelled) return;
  setCancelledMessages(cancelledMessages.filter((message) => message.id !== unsentId));

  const messageNumber = foundNumber ?? cancelled.messageNumber;
  if (!messageNumber) return;
  recallAtService(cancelled.groupId, messageNumber).catch((error) => {
    logFailure("recallMessage", error);
    if (isPassingFailure(error)) noteCancelled({ ...cancelled, messageNumber });
  });
}
