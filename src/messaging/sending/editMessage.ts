import type { MessagePatch } from "@/database/records/Message";
import { createOrUpdateMessages } from "@/database/repositories/messages";
import { attempt } from "@/foundation/attempt";
import { UploadSource } from "@/foundation/constants/UploadSource";
import { releasePickedFiles } from "@/media";
import { guardChatAnswer } from "@/messaging/sync/ChatChanges";
import { showInChatList } from "@/messaging/sync/showInChatList";
import { ChatService } from "@/services/api/ChatService";
import { underOverlay } from "@/services/requests/underOverlay";
import { prepareMessageForSend } from "./prepareMessageForSend";
import { needsFileUpload, withUploadedFiles } from "./withUploadedFiles";

/** `message` is the stored one with its changes. Shows a failure, and returns whether the service took the change. */
export async function editMessage(message: MessagePatch, onFailure?: (reason: string) => void): Promise<boolean> {
  const { group_id, message_id } = message;
  if (!group_id || !message_id) return false;

  const work = async () => {
    const uploaded = needsFileUpload(message) ? await withUploadedFiles(message, UploadSource.DEFAULT) : message;
    await guardChatAnswer(async () => {
      const edited = await ChatService.editMessage(prepareMessageForSend({ ...uploaded, group_id, message_id }));
      await createOrUpdateMessages([edited]);
      await attempt("editMessage", () => showInChatList(group_id, edited));
    });
    releasePickedFiles(message.content?.files);
  };
  return underOverlay("editMessage", work, onFailure);
}
