import { hideLoading, showLoading } from "@/kit/feedback/loading";
import { showErrorToast } from "@/kit/feedback/toasts";
import { getErrorMessage } from "@/services/http/ApiError";

/** Shows the failure itself, and answers whether the work went through. */
export async function underOverlay(work: () => Promise<unknown>): Promise<boolean> {
  showLoading();
  try {
    await work();
    return true;
  } catch (error) {
    showErrorToast(getErrorMessage(error));
    return false;
  } finally {
    hideLoading();
  }
}
