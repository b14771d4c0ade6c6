import type { Message } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";
import { isWaiting } from "@/database/records/messageOrder";
import { cancelUnsentMessage } from "@/database/repositories/cancellations";
import { deleteMessage } from "@/database/repositories/messageChanges";
import { getMessageById } from "@/database/repositories/messageQueries";
import { attempt } from "@/foundation/attempt";
import { releasePickedFiles } from "@/media";
import { dropUpload } from "@/messaging/albums/albumJobs";
import { recallCancelledMessages } from "./cancelledMessages";
import { outbox } from "./outbox";
import { recallAtService } from "./recallAtService";

async function cancelUnsent(groupId: string, message: Message): Promise<void> {
  const uploadId = message.type === MessageType.ALBUM && message.content.data?.upload_id;
  // A job that has ended meanwhile has made an ordinary message of its placeholder.
  if (uploadId && (await dropUpload(uploadId))) return;

  const sending = outbox.get(message.id);
  sending?.cancellation.abort();
  if (sending && !sending.isPosted) await deleteMessage(message.id);
  else await cancelUnsentMessage(groupId, message.id);
  releasePickedFiles(message.content.files);
  recallCancelledMessages();
}

/** A scheduled message may have gone out while the user confirmed. */
async function recallAsItIsNow(groupId: string, message: Message): Promise<void> {
  const present = (await getMessageById(message.id).catch(() => undefined)) ?? message;
  await recallAtService(groupId, present.message_id, isWaiting(present));
}

/**
 * Takes one of the user's messages back, in whatever state it is by now. An unsent one goes at once; should it reach
 * the service all the same, it is recalled there. Answers whether it worked.
 */
export async function recallMessage(message: Message): Promise<boolean> {
  const { group_id: groupId } = message;
  if (!groupId) return false;
  return attempt("recallMessage", () =>
    message.message_id ? recallAsItIsNow(groupId, message) : cancelUnsent(groupId, message),
  );
}
