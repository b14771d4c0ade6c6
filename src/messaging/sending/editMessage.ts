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

/** Takes the stored message with its changes laid over it. Answers whether the service took them, and shows why not. */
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
