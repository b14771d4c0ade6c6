import type { MessagePatch } from "@/database/records/Message";
import { MessageState } from "@/database/records/MessageState";
import type { UnsentMessage } from "@/database/records/messageBuilders";
import { getDeliveredNumber } from "@/database/records/messageOrder";
import { updateMessageState } from "@/database/repositories/messageChanges";
import { replaceUnsentMessage } from "@/database/repositories/messages";
import { attempt } from "@/foundation/attempt";
import { UploadSource } from "@/foundation/constants/UploadSource";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { logFailure } from "@/foundation/logFailure";
import { SessionEndedError } from "@/foundation/SessionEndedError";
import { showErrorToast, useToast } from "@/kit/feedback/toasts";
import { releasePickedFiles } from "@/media";
import { assertStored } from "@/messaging/assertStored";
import { guardChatAnswer, noteGroupActive } from "@/messaging/sync/ChatChanges";
import { closeGap } from "@/messaging/sync/closeGap";
import { fetchGroupMessages } from "@/messaging/sync/fetchGroupMessages";
import { showInChatList } from "@/messaging/sync/showInChatList";
import { ChatService } from "@/services/api/ChatService";
import { getErrorMessage } from "@/services/http/ApiError";
import { isRefusal } from "@/services/http/failureKinds";
import { isOnline, waitForLine } from "@/services/waitForLine";
import { recallCancelledMessages } from "./cancelledMessages";
import { outbox, type Sending } from "./outbox";
import { PostQueue } from "./PostQueue";
import { prepareMessageForSend } from "./prepareMessageForSend";
import { needsFileUpload, withUploadedFiles } from "./withUploadedFiles";

/** Neither callback is called for a message that was cancelled before it was posted. */
export interface SendCallbacks {
  onSuccess?(): void;
  onFailure?(error: unknown): void;
}

const posts = new PostQueue();

/**
 * The service numbers messages in the order of their arrival. So a chat's next message is posted only when the service
 * is known to have this one, by the answer, a push or a fetch, whichever comes first.
 */
const postInTurn = (sending: Sending, message: UnsentMessage): Promise<MessagePatch> =>
  posts.add(
    message.group_id,
    () => {
      sending.cancellation.signal.throwIfAborted();
      sending.isPosted = true;
      return ChatService.sendMessage(prepareMessageForSend(message));
    },
    sending.arrival,
  );

async function storeAnswer(sending: Sending, message: MessagePatch): Promise<void> {
  // The message has already come by push or fetch, and may have been changed since: this answer is stale.
  if (sending.hasArrived) return;
  const { id, group_id: groupId } = sending.message;
  noteGroupActive(groupId);
  assertStored(await replaceUnsentMessage(id, message));
  recallCancelledMessages();
  closeGap(groupId, getDeliveredNumber(message));
  await showInChatList(groupId, message);
  eventBus.emit(AppEvent.NEW_MESSAGE, { groupId, message });
}

/** Several texts that are refused for the same reason bring one toast. */
function showRefusal(reason: string): void {
  if (useToast.getState()?.text !== reason) showErrorToast(reason);
}

async function fail(sending: Sending, error: unknown, { onFailure }: SendCallbacks): Promise<void> {
  const { id, group_id: groupId } = sending.message;
  if (!sending.cancellation.signal.aborted) {
    logFailure("CheckSignal sendMessage", error);
    const isRefused = isRefusal(error) || (error instanceof Error && isRefusal(error.cause));
    if (isRefused) showRefusal(getErrorMessage(error));
    await attempt("sendMessage", () => updateMessageState(id, MessageState.STATE_FAILED));
    await attempt("sendMessage", () => eventBus.emit(AppEvent.MESSAGE_FAILED, { groupId, message: sending.message }));
    await attempt("sendMessage", () => onFailure?.(error));
  }
  // Perhaps only the answer was lost; a fetch then finds the message.
  if (sending.isPosted) void fetchGroupMessages(groupId);
}

/** Uploads at once, and resolves when the files before these ones have gone on to be posted, or have failed. */
function uploadInTurn({ message, cancellation, fileTurns }: Sending): Promise<UnsentMessage> {
  const upload = withUploadedFiles(message, UploadSource.CHAT, cancellation.signal);
  // A failure is reported when its turn has come.
  upload.catch(() => {});
  return fileTurns.add(message.group_id, () => upload);
}

/** The line may break again before the turn of a text that had to wait for the files before it. */
const isBehindWaiting = (groupId: string): boolean =>
  [...outbox.values()].some(({ message, waitsForLine }) => waitsForLine && message.group_id === groupId);

/** Sends a stored message to the service, or marks it as failed. */
export async function sendMessage(sending: Sending, callbacks: SendCallbacks): Promise<void> {
  const wasOnline = isOnline();
  try {
    // The upload happens outside the chat's queue, so that a text written meanwhile does not wait for it.
    const hasUpload = needsFileUpload(sending.message);
    const message = hasUpload ? await uploadInTurn(sending) : sending.message;
    // Files go up faster than they are posted, so many can stand in the queue when the line breaks.
    sending.waitsForLine = (hasUpload && wasOnline) || isBehindWaiting(message.group_id);
    if (sending.waitsForLine) posts.hold(message.group_id, waitForLine);
    await guardChatAnswer(async () => {
      const answer = await postInTurn(sending, message);
      // The service has the message. A later failure must not mark it as failed, or the user would send it twice.
      await attempt("sendMessage", () => storeAnswer(sending, answer));
    });
  } catch (error) {
    if (error instanceof SessionEndedError) return;
    if (!sending.hasArrived) return fail(sending, error, callbacks);
  }
  releasePickedFiles(sending.message.content?.files);
  await attempt("sendMessage", () => callbacks.onSuccess?.());
}
