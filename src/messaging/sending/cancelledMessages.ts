/**
 * A message that is taken back after it was posted may be at the service although it never arrived here. It is noted
 * until it has been recalled there or a fetch has shown that it is not there.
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
import { SharedRequest } from "@/messaging/sync/SharedRequest";
import { getErrorCode } from "@/services/http/ApiError";
import { isRefusal } from "@/services/http/failureKinds";
import { ResponseCode } from "@/services/http/ResponseCode";
import { timeouts } from "@/services/timeouts";
import { outbox } from "./outbox";
import { recallAtService } from "./recallAtService";

/**
 * Those that a fetch which begins now brings if the service ever has them. A request that was given up here may still
 * be at work there, so each is given as long as an answer is waited for.
 */
export const getDecidedCancellations = async (groupId: string): Promise<CancelledMessage[]> =>
  (await getCancelledMessages()).filter(
    ({ id, group_id, message_id, cancelled_at }) =>
      group_id === groupId && !message_id && !outbox.has(id) && Date.now() - cancelled_at.getTime() >= timeouts.request,
  );

async function recall(note: CancelledMessage): Promise<void> {
  const [stored] = await getMessage(note.group_id, note.message_id);
  if (stored?.is_recalled) return deleteCancelledMessage(note);
  // A row that has left its number has gone out or been deleted, as scheduled ones do.
  const isScheduled = !stored || isWaiting(stored);
  try {
    await recallAtService(note.group_id, note.message_id, isScheduled);
  } catch (error) {
    if (!isRefusal(error)) throw error;
    logFailure("recallMessage", error);
    if (getErrorCode(error) !== ResponseCode.NOT_FOUND) return deleteCancelledMessage(note);
  }
  // A scheduled one may turn up again: by a late push, or under a new number because it has gone out meanwhile.
  await (isScheduled ? clearCancelledNumber(note) : deleteCancelledMessage(note));
}

const recalls = new SharedRequest("recallMessage", async () => {
  const notes = await getCancelledMessages();
  await Promise.all(notes.filter((note) => note.message_id).map(recall));
});

/** Recalls those that have turned up, and goes on asking until the service answers. */
export const recallCancelledMessages = (): void => void recalls.run();

export const abandonRecalls = (): void => recalls.abandon();
