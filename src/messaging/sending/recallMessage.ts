import type { Message } from "@/database/records/Message";
import { getChatRepository } from "@/database/repositories/ChatRepository";
import { attempt } from "@/messaging/attempt";
import { releasePickedFiles } from "@/messaging/files/PickedFile";
import { noteCancelled } from "./cancelledMessages";
import { outbox } from "./outbox";
import { recallAtService } from "./recallAtService";
import { settleOwnMessage } from "./settleOwnMessages";

async function cancelUnsent(groupId: string, { id, created_at, content }: Message): Promise<void> {
  const sending = outbox.get(id);
  sending?.cancellation.abort();
  // The note comes before the deletion: the service's message then finds the note, or the deletion finds the message.
  if (!sending || sending.isPosted) noteCancelled({ id, groupId, createdAt: created_at.getTime() });

  const delivered = await getChatRepository().deleteUnsentMessage(groupId, id);
  releasePickedFiles(content.files);
  if (delivered) settleOwnMessage(id, delivered);
}

/**
 * Takes one of the user's messages back, in whatever state it is by now. An unsent one goes at once; should it reach
 * the service all the same, it is recalled there. Answers whether it worked.
 */
export async function recallMessage(message: Message): Promise<boolean> {
  const { group_id: groupId, message_id: messageNumber } = message;
  if (!groupId) return false;
  return attempt("recallMessage", () =>
    messageNumber ? recallAtService(groupId, messageNumber) : cancelUnsent(groupId, message),
  );
}
