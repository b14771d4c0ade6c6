import { format } from "@/foundation/format";
import { logFailure } from "@/foundation/logFailure";
import { translator } from "@/locales/translator";
import { showErrorToast, showSuccessToast } from "./toasts";

/** Tells the user that nothing was copied; otherwise they would paste what they had copied before. */
export function reportFailedCopy(error: unknown, detail = ""): void {
  logFailure("copyToClipboard", error);
  showErrorToast(format(translator.t("error_app_copy_to_clipboard"), detail).trim());
}

export function reportFailedPaste(error: unknown): void {
  logFailure("readClipboard", error);
  showErrorToast(translator.t("error_chat_paste"));
}

/** Shows and returns whether it worked. `failureDetail` is added to a failure, such as a link to note by hand. */
export async function copyToClipboard(text: string, failureDetail?: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text);
    showSuccessToast(translator.t("msg_app_copy_to_clipboard"));
    return true;
  } catch (error) {
    reportFailedCopy(error, failureDetail);
    return false;
  }
}
