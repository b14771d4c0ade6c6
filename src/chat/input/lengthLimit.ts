/** The field itself cuts what is pasted beyond its limit, and says nothing. */
import type { ClipboardEvent } from "react";
import { format } from "@/foundation/format";
import { showErrorToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";

export const MAX_LENGTH = 1024;

/** As the field will hold it, where a line break is one character. */
export const toFieldText = (text: string): string => text.replaceAll("\r\n", "\n");

export const getPastedText = (event: ClipboardEvent): string => toFieldText(event.clipboardData.getData("text/plain"));

/** How many characters can take the place of the selection. */
export const getRoom = ({ value, selectionStart, selectionEnd }: HTMLTextAreaElement): number =>
  Math.max(0, MAX_LENGTH - value.length + selectionEnd - selectionStart);

export function tellIfCut(pasted: string, room: number): void {
  if (pasted.length > room) showErrorToast(format(translator.t("error_chat_paste_cut"), MAX_LENGTH));
}
