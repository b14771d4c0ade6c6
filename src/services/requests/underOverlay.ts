import { logFailure } from "@/foundation/logFailure";
import { hideLoading, showLoading } from "@/kit/feedback/loading";
import { showErrorToast } from "@/kit/feedback/toasts";
import { getErrorMessage } from "@/services/http/ApiError";

/** For work that the user waits for: covers the window, shows a failure, and returns whether the work succeeded. */
export async function underOverlay(
  tag: string,
  work: () => Promise<unknown>,
  onFailure?: (message: string) => void,
): Promise<boolean> {
  showLoading();
  try {
    await work();
    return true;
  } catch (error) {
    logFailure(tag, error);
    const message = getErrorMessage(error);
    onFailure?.(message);
    showErrorToast(message);
    return false;
  } finally {
    hideLoading();
  }
}
