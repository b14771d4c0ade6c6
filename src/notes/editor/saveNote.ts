import { getEditedLinkPreview, getLinkPreview } from "@/chat";
import { type Message, MessageModel } from "@/database/records/Message";
import type { MessageFile } from "@/database/records/MessageContent";
import { getUid } from "@/foundation/storage/session";
import { translator } from "@/locales/translator";
import { createPickedFile, getFileContent, releasePickedFiles } from "@/media";
import { editMessage, submitMessage } from "@/messaging";
import { underOverlay } from "@/services/requests/underOverlay";
import type { NoteValues } from "./NoteValues";

type OnFailure = (message: string) => void;

/** Copies a picked file, because each note releases its files after it was sent. */
function toOwnFile(file: MessageFile): MessageFile {
  const content = getFileContent(file);
  return content ? createPickedFile(content) : file;
}

async function submitNote(groupId: string, { title, text, medias, files }: NoteValues): Promise<boolean> {
  const ownFiles = [...files, ...medias].map(toOwnFile);
  const note = MessageModel.generateExtendMessage(title, groupId, getUid() ?? "", text, getLinkPreview(text), ownFiles);
  const isStored = await submitMessage(note);
  if (!isStored) releasePickedFiles(ownFiles);
  return isStored;
}

/**
 * Stores a note in each waiting group, and removes the group from the set, so that a second attempt creates no
 * duplicates.
 */
export function createNotes(waitingGroupIds: Set<string>, values: NoteValues, onFailure: OnFailure): Promise<boolean> {
  async function submitTo(groupId: string): Promise<void> {
    if (await submitNote(groupId, values)) waitingGroupIds.delete(groupId);
  }
  const work = async () => {
    await Promise.all([...waitingGroupIds].map(submitTo));
    if (waitingGroupIds.size > 0) throw new Error(translator.t("error_note_not_stored"));
  };
  return underOverlay("createNotes", work, onFailure);
}

export function editNote(
  note: Message,
  { title, text, medias, files }: NoteValues,
  onFailure: OnFailure,
): Promise<boolean> {
  const { id, group_id, message_id } = note;
  const webContent = getEditedLinkPreview(text, note.content);
  const content = { title, message: text, webContent, files: [...medias, ...files] };
  return editMessage({ id, group_id, message_id, content }, onFailure);
}
