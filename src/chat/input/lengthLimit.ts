/** The browser silently cuts a pasted text at the field's limit, so the user has to be told. */
import type { ClipboardEvent } from "react";
import { format } from "@/foundation/format";
import { showErrorToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";

/** For a new text. The field's own `maxLength` is higher while a longer one is edited. */
export const MAX_LENGTH = 1024;

/** Converts a text to the form that a text field uses, in which a line break is one character. */
export const toFieldText = (text: string): string => text.replaceAll("\r\n", "\n");

export const getPastedText = (event: ClipboardEvent): string => toFieldText(event.clipboardData.getData("text/plain"));

/** Returns how many characters can be inserted in place of the selection. */
export const getRoom = ({ maxLength, value, selectionStart, selectionEnd }: HTMLTextAreaElement): number =>
  Math.max(0, maxLength - value.length + selectionEnd - selectionStart);

export function tellIfCut(pasted: string, room: number, limit: number): void {
  if (pasted.length > room) showErrorToast(format(translator.t("error_chat_paste_cut"), limit));
}
