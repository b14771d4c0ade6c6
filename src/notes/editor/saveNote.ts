import { getEditedLinkPreview, getLinkPreview } from "@/chat";
import { type Message, MessageModel } from "@/database/records/Message";
import type { MessageFile } from "@/database/records/MessageContent";
import { getMessageById } from "@/database/repositories/messageQueries";
import { getUid } from "@/foundation/storage/session";
import { translator } from "@/locales/translator";
import { createPickedFile, getFileContent, releasePickedFiles } from "@/media";
import { editMessage, submitMessage } from "@/messaging";
import { withUserChanges } from "@/services/input/withUserChanges";
import { underOverlay } from "@/services/requests/underOverlay";
import { getFirstValues, type NoteValues } from "./NoteValues";

type OnFailure = (message: string) => void;

/** Copies a picked file, because each note releases its files after it was sent. */
function toOwnFile(file: MessageFile): MessageFile {
  const content = getFileContent(file);
  return content ? createPickedFile(content) : file;
}

async function submitNote(
  groupId: string,
  { title, text, medias, files }: NoteValues,
  endsDraft: boolean,
): Promise<boolean> {
  const ownFiles = [...files, ...medias].map(toOwnFile);
  const note = MessageModel.generateExtendMessage(title, groupId, getUid() ?? "", text, getLinkPreview(text), ownFiles);
  const isStored = await submitMessage(note, { endsDraft });
  if (!isStored) releasePickedFiles(ownFiles);
  return isStored;
}

/**
 * Stores a note in each waiting group, and removes the group from the set, so that a second attempt creates no
 * duplicates. `endsDraft` says that the text was begun in the chat's message field.
 */
export function createNotes(
  waitingGroups: Map<string, unknown>,
  values: NoteValues,
  endsDraft: boolean,
  onFailure: OnFailure,
): Promise<boolean> {
  async function submitTo(groupId: string): Promise<void> {
    if (await submitNote(groupId, values, endsDraft)) waitingGroups.delete(groupId);
  }
  const work = async () => {
    await Promise.all([...waitingGroups.keys()].map(submitTo));
    if (waitingGroups.size > 0) throw new Error(translator.t("error_note_not_stored"));
  };
  return underOverlay("createNotes", work, onFailure);
}

/** Saves only what the user has changed since the editor was opened with `opened`. */
export async function editNote(
  { id, group_id, message_id, content: shown }: Message,
  opened: NoteValues,
  entered: NoteValues,
  onFailure: OnFailure,
): Promise<boolean> {
  const stored = await getMessageById(id);
  const current = stored ? getFirstValues({ message: stored, isEdit: true }) : opened;
  const { title, text, medias, files } = withUserChanges(opened, entered, current);
  const webContent = getEditedLinkPreview(text, stored?.content ?? shown);
  const content = { title, message: text, webContent, files: [...medias, ...files] };
  return editMessage({ id, group_id, message_id, content }, onFailure);
}
