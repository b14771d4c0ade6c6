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

/** False for an unsent file after a restart, since its content was only in memory. */
const canBeShown = (file: MessageFile) => Boolean(file.url || getFileContent(file));

/**
 * Drops the `uri`, because messages from phones can contain the path on the sender's device beside the service's `url`.
 */
export const toShownFile = (file: MessageFile): MessageFile => (file.url ? { ...file, uri: undefined } : file);

/**
 * Returns the pictures and videos of the messages, newest message first, and the index of the pressed one, or -1. That
 * one is found by its message and position, since a file's `id` can be missing or occur in two messages.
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

/** Opens the viewer with one file of a message. It shows all media of the chat, not only those of the loaded pages. */
export async function previewChatMedia(message: Message, position: number): Promise<void> {
  const messages = await getMessagesWithFiles(message.group_id ?? "").catch((error) => {
    logFailure("previewChatMedia", error);
    return [message];
  });
  const media = collectMedia(messages, message, position);
  // -1 when the message was recalled or deleted in this very moment.
  if (media.index >= 0) modalManager.open(ModalName.PREVIEW_MEDIA_MODAL, media);
}
