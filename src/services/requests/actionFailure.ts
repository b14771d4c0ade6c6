/** How an action says that it failed when there is no form to show it in. Toasts keep silent about a lost connection. */
import { logFailure } from "@/foundation/logFailure";
import { showAlert } from "@/kit/dialogs/showAlert";
import { isNetworkText, showErrorToast } from "@/kit/feedback/toasts";
import { getErrorMessage } from "@/services/http/ApiError";

/** The `onFailure` of an action: `underOverlay(tag, work, alertLostConnection)`. */
export function alertLostConnection(message: string): void {
  if (isNetworkText(message)) showAlert({ message });
}

/** For a caught error: a refusal shows as a toast, a lost connection as an alert. */
export function showActionFailure(tag: string, error: unknown): void {
  logFailure(tag, error);
  const message = getErrorMessage(error);
  alertLostConnection(message);
  showErrorToast(message);
}
