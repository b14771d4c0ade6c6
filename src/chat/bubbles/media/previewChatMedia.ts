import type { Message } from "@/database/records/Message";
import type { MessageFile } from "@/database/records/MessageContent";
import { MessageType } from "@/database/records/MessageType";
import { compareMessages, getMessageKey, isMessageListed } from "@/database/records/messageOrder";
import { getMessagesWithFiles } from "@/database/repositories/messageQueries";
import { logFailure } from "@/foundation/logFailure";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { getFileContent } from "@/media";

const showsMedia = (message: Message) =>
  message.type === MessageType.MEDIA && !message.is_recalled && isMessageListed(message);

/** An unsent file does not outlast a restart. */
const canBeShown = (file: MessageFile) => Boolean(file.url || getFileContent(file));

/** Messages from phones can carry the sender's own `uri` beside the service's `url`. */
export const toShownFile = (file: MessageFile): MessageFile => (file.url ? { ...file, uri: undefined } : file);

/**
 * The pictures and videos of the messages, newest message first, and the place of the pressed one among them (-1 for
 * none). It is found by its message and position, since a file's `id` can be missing, or the same in two messages.
 */
export function collectMedia(messages: readonly Message[], pressed: Message, position: number) {
  const entries = messages
    .filter(showsMedia)
    .sort((one, other) => other.created_at.getTime() - one.created_at.getTime() || compareMessages(other, one))
    .flatMap((message) =>
      (message.content?.files ?? []).map((file, index) => ({
        file,
        isPressed: index === position && getMessageKey(message) === getMessageKey(pressed),
      })),
    )
    .filter(({ file, isPressed }) => isPressed || canBeShown(file));
  return { images: entries.map(({ file }) => toShownFile(file)), index: entries.findIndex((each) => each.isPressed) };
}

/** Opens the viewer on one file of a message, among all media of its chat, whichever pages of it are loaded. */
export async function previewChatMedia(message: Message, position: number): Promise<void> {
  const messages = await getMessagesWithFiles(message.group_id ?? "").catch((error) => {
    logFailure("previewChatMedia", error);
    return [message];
  });
  const media = collectMedia(messages, message, position);
  // Otherwise it was recalled or deleted in this very moment.
  if (media.index >= 0) modalManager.open(ModalName.PREVIEW_MEDIA_MODAL, media);
}
