import type { Message } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";
import { isWaiting } from "@/database/records/messageOrder";
import { cancelUnsentMessage } from "@/database/repositories/cancellations";
import { deleteMessage } from "@/database/repositories/messageChanges";
import { getMessageById } from "@/database/repositories/messageQueries";
import { releasePickedFiles } from "@/media";
import { dropUpload } from "@/messaging/albums/albumJobs";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { withoutOverlay } from "@/services/requests/underOverlay";
import { recallCancelledMessages } from "./cancelledMessages";
import { outbox } from "./outbox";
import { recallAtService } from "./recallAtService";

async function cancelUnsent(groupId: string, message: Message): Promise<void> {
  const uploadId = message.type === MessageType.ALBUM && message.content.data?.upload_id;
  // If the upload job has ended meanwhile, its placeholder has become an ordinary message.
  if (uploadId && (await dropUpload(uploadId))) return;

  const sending = outbox.get(message.id);
  sending?.cancellation.abort();
  if (sending && !sending.isPosted) await deleteMessage(message.id);
  else await cancelUnsentMessage(groupId, message.id);
  releasePickedFiles(message.content.files);
  recallCancelledMessages();
}

/** Reads the message again, because a scheduled one may have been delivered while the user confirmed. */
async function recallAsItIsNow(groupId: string, message: Message): Promise<void> {
  const present = (await getMessageById(message.id).catch(() => undefined)) ?? message;
  await recallAtService(groupId, present.message_id, isWaiting(present));
}

/**
 * Recalls one of the user's messages, whatever its state is by now. An unsent one is deleted at once; if it reaches the
 * service all the same, it is recalled there. Shows a failure, since the others can still read the message then, and
 * returns whether it worked.
 */
export async function recallMessage(message: Message): Promise<boolean> {
  const { group_id: groupId } = message;
  if (!groupId) return false;
  const recall = message.message_id ? recallAsItIsNow : cancelUnsent;
  return withoutOverlay("recallMessage", () => recall(groupId, message), alertLostConnection);
}
