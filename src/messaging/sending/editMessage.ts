import { isDeepEqual } from "@/database/observation/isDeepEqual";
import type { MessagePatch } from "@/database/records/Message";
import type { MessageContent } from "@/database/records/MessageContent";
import { getMessageById } from "@/database/repositories/messageQueries";
import { createOrUpdateMessages } from "@/database/repositories/messages";
import { attempt } from "@/foundation/attempt";
import { UploadSource } from "@/foundation/constants/UploadSource";
import { releasePickedFiles } from "@/media";
import { guardChatAnswer } from "@/messaging/sync/ChatChanges";
import { fetchGroupMessages } from "@/messaging/sync/fetchGroupMessages";
import { showInChatList } from "@/messaging/sync/showInChatList";
import { ChatService } from "@/services/api/ChatService";
import { isPassingFailure } from "@/services/http/failureKinds";
import { underOverlay } from "@/services/requests/underOverlay";
import { prepareMessageForSend } from "./prepareMessageForSend";
import { needsFileUpload, withUploadedFiles } from "./withUploadedFiles";

const enteredIn = ({ title = "", message = "", files = [] }: MessageContent) => [
  title,
  message,
  files.map(({ url }) => url),
];

/** Otherwise the chat's field would hold an edit that everybody already sees, and the next text would replace it. */
async function hasArrived({ id, group_id, content, schedule_at }: MessagePatch): Promise<boolean> {
  if (!(await fetchGroupMessages(group_id))) return false;
  const stored = await getMessageById(id).catch(() => undefined);
  if (!stored) return false;
  return content
    ? isDeepEqual(enteredIn(stored.content), enteredIn(content))
    : isDeepEqual(stored.schedule_at, schedule_at);
}

/** `message` is the stored one with its changes. Shows a failure, and returns whether the service took the change. */
export async function editMessage(
  message: MessagePatch,
  onFailure?: (reason: string) => void,
  run = underOverlay,
): Promise<boolean> {
  const { group_id, message_id } = message;
  if (!group_id || !message_id) return false;

  const work = async () => {
    const uploaded = needsFileUpload(message) ? await withUploadedFiles(message, UploadSource.DEFAULT) : message;
    try {
      await guardChatAnswer(async () => {
        const edited = await ChatService.editMessage(prepareMessageForSend({ ...uploaded, group_id, message_id }));
        await createOrUpdateMessages([edited]);
        await attempt("editMessage", () => showInChatList(group_id, edited));
      });
    } catch (error) {
      if (!isPassingFailure(error) || !(await hasArrived(uploaded))) throw error;
    }
    releasePickedFiles(message.content?.files);
  };
  return run("editMessage", work, onFailure);
}
