/*
 * Turns the properties with which the editor was opened into its first title, text and files, and
 * tells whether a note has any content. A plain new note starts from the chat's message text
 * alone, while an edit, before or after sending, starts from the message itself.
 */
import { splitNoteFiles } from "@/chat";
import type { MessageFile } from "@/database/records/MessageContent";
import { MessageType } from "@/database/records/MessageType";
import type { NoteEditorProperties } from "@/notes/modalProperties";

/** The content of the editor. Its lists contain stored files and newly picked ones. */
export interface NoteValues {
  title: string;
  text: string;
  medias: readonly MessageFile[];
  files: readonly MessageFile[];
}

export function getFirstValues({
  message,
  isEdit,
  isEditBeforeSend,
  link,
  messageText,
}: NoteEditorProperties): NoteValues {
  if (!isEdit && !isEditBeforeSend) return { title: "", text: messageText ?? "", medias: [], files: [] };
  const { files, mediaData, fileData } = splitNoteFiles(message?.content.files);
  return {
    title: message?.content.title ?? "",
    text: link || (message?.content.message ?? ""),
    ...(message?.type === MessageType.MEDIA ? { medias: files, files: [] } : { medias: mediaData, files: fileData }),
  };
}

/**
 * Whitespace counts as nothing, so a text of " \n" without title and files is empty, while a
 * single file is enough.
 */
export const isEmptyNote = ({ title, text, medias, files }: NoteValues): boolean =>
  !title.trim() && !text.trim() && medias.length + files.length === 0;
