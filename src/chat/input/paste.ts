import type { ClipboardEvent } from "react";
import type { PastedFile } from "@/bridge/records";
import { getMimeType, UNKNOWN_MIME_TYPE } from "@/formats/fileKinds";
import { reportFailedPaste } from "@/kit/feedback/clipboard";
import { createPickedFile } from "@/media";
import { attachFiles, changeWriting, getDraft, getWriting } from "./drafts";
import { getPastedText, getRoom, tellIfCut } from "./lengthLimit";

const SCREENSHOT_NAME = "Screen short.png";
/** The browser's name for a copied picture that was no file. */
const UNNAMED_PICTURE = "image.png";

const toScreenshot = (picture: Blob) => new File([picture], SCREENSHOT_NAME, { type: picture.type });

const attach = (groupId: string, files: readonly File[]) => attachFiles(groupId, files.map(createPickedFile));

function toFile({ name, path, buffer }: PastedFile): File {
  const binary = atob(buffer);
  const bytes = new Uint8Array(binary.length);
  for (let index = 0; index < binary.length; index++) bytes[index] = binary.charCodeAt(index);
  const type = getMimeType(path || name);
  return new File([bytes], name, { type: type === UNKNOWN_MIME_TYPE ? "application/octet-stream" : type });
}

/** The files that were copied in the system's file manager. */
const pasteFilesWithInfo = async (): Promise<File[]> => (await window.desktopBridge.pasteFiles()).map(toFile);

/** Text is pasted by the browser, so that it is in the field before the next key press and can be undone. */
export function handlePaste(groupId: string, event: ClipboardEvent<HTMLTextAreaElement>): void {
  const text = getPastedText(event);
  const room = getRoom(event.currentTarget);
  const files = [...event.clipboardData.files];
  if (files.length > 0) {
    // Copied spreadsheet cells come as a picture as well, but the text is wanted.
    if (text) {
      tellIfCut(text, room, event.currentTarget.maxLength);
    } else {
      event.preventDefault();
      const named = files.map((file) => (file.name === UNNAMED_PICTURE ? toScreenshot(file) : file));
      attach(groupId, named);
    }
    return;
  }

  const { value, selectionStart, selectionEnd, maxLength } = event.currentTarget;
  const { mentions } = getWriting(getDraft(groupId));
  const withText = value.slice(0, selectionStart) + text.slice(0, room) + value.slice(selectionEnd);
  pasteFilesWithInfo().then((copied) => {
    if (copied.length === 0) return tellIfCut(text, room, maxLength);
    attach(groupId, copied);
    // The pasted text was only the file manager's list of the files' paths, so it is removed again.
    if (getWriting(getDraft(groupId)).text === withText) changeWriting(groupId, { text: value, mentions });
  }, reportFailedPaste);
}
