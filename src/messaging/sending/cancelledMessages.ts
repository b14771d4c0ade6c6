/**
 * A message that the user cancels after it was posted may have reached the service, even if the request failed. It is
 * noted until it has been recalled at the service, or a fetch has shown that it never arrived there.
 */
import type { CancelledMessage } from "@/database/records/CancelledMessage";
import { isWaiting } from "@/database/records/messageOrder";
import {
  clearCancelledNumber,
  deleteCancelledMessage,
  getCancelledMessages,
} from "@/database/repositories/cancellations";
import { getMessage } from "@/database/repositories/messageQueries";
import { logFailure } from "@/foundation/logFailure";
import { getErrorCode } from "@/services/http/ApiError";
import { isRefusal } from "@/services/http/failureKinds";
import { ResponseCode } from "@/services/http/ResponseCode";
import { SharedRequest } from "@/services/requests/SharedRequest";
import { timeouts } from "@/services/timeouts";
import { outbox } from "./outbox";
import { recallAtService } from "./recallAtService";

/**
 * Returns the cancelled messages that can be forgotten if a fetch that starts now does not contain them. The service
 * may still be working on an aborted request, so this only counts after the time that a request may take.
 */
export const getDecidedCancellations = async (groupId: string): Promise<CancelledMessage[]> =>
  (await getCancelledMessages()).filter(
    ({ id, group_id, message_id, cancelled_at }) =>
      group_id === groupId && !message_id && !outbox.has(id) && Date.now() - cancelled_at.getTime() >= timeouts.request,
  );

async function recall(note: CancelledMessage): Promise<void> {
  const [stored] = await getMessage(note.group_id, note.message_id);
  if (stored?.is_recalled) return deleteCancelledMessage(note);
  // A scheduled message gets a new number when it is delivered, so a missing row means that it was scheduled.
  const isScheduled = !stored || isWaiting(stored);
  try {
    await recallAtService(note.group_id, note.message_id, isScheduled);
  } catch (error) {
    if (!isRefusal(error)) throw error;
    logFailure("recallMessage", error);
    if (getErrorCode(error) !== ResponseCode.NOT_FOUND) return deleteCancelledMessage(note);
  }
  // A scheduled message may appear again: by a late push, or under a new number because it was delivered meanwhile.
  await (isScheduled ? clearCancelledNumber(note) : deleteCancelledMessage(note));
}

const recalls = new SharedRequest("recallMessage", async () => {
  const notes = await getCancelledMessages();
  await Promise.all(notes.filter((note) => note.message_id).map(recall));
});

/** Recalls the cancelled messages that did reach the service, and retries until it answers. */
export const recallCancelledMessages = (): void => void recalls.run();

export const abandonRecalls = (): void => recalls.abandon();
