/** Shows the failure of an action without a form. A lost connection needs an alert, because toasts do not report it. */
import { logFailure } from "@/foundation/logFailure";
import { showAlert } from "@/kit/dialogs/showAlert";
import { isNetworkText, showFailure } from "@/kit/feedback/toasts";
import { getErrorMessage } from "@/services/http/ApiError";

/** The `onFailure` of an action: `underOverlay(tag, work, alertLostConnection)`. */
export function alertLostConnection(message: string): void {
  if (isNetworkText(message)) showAlert({ message });
}

/** For a caught error. Shows a refusal as a toast, and a lost connection as an alert. */
export function showActionFailure(tag: string, error: unknown): void {
  logFailure(tag, error);
  const message = getErrorMessage(error);
  alertLostConnection(message);
  showFailure(tag, message);
}
