import { useMemo } from "react";
import { toShownFile } from "@/chat/bubbles/media/previewChatMedia";
import { extractLinks } from "@/chat/input/linkPreview";
import { isMyMessage } from "@/database/records/isMyMessage";
import type { Message } from "@/database/records/Message";
import type { MessageFile } from "@/database/records/MessageContent";
import { MediaType } from "@/formats/MediaType";

const isMedia = ({ file_type }: MessageFile) => file_type === MediaType.photo || file_type === MediaType.video;

/** Every file that is neither a picture nor a video counts as a document, so that none is left out. */
export function splitNoteFiles(stored: readonly MessageFile[] = []) {
  const files = stored.map(toShownFile);
  return { files, mediaData: files.filter(isMedia), fileData: files.filter((file) => !isMedia(file)) };
}

/** The parts of a note, for its bubble and for its detail view. */
export function useExtendMessageData(note: Message) {
  const { title, message: content, files } = note.content;
  const linkData = useMemo(() => extractLinks(content), [content]);
  const fileLists = useMemo(() => splitNoteFiles(files), [files]);
  return { ...fileLists, linkData, title, content, isOwner: isMyMessage(note) };
}
