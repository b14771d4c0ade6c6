/*
 * Loads the priority list from the calendar service into the planner store.
 */
import { showErrorToast } from "@/kit/feedback/toasts";
import { setPriorityList } from "@/planner/useCagendarStore";
import { CalendarService } from "@/services/api/CalendarService";
import { getErrorMessage } from "@/services/http/ApiError";

/** Shows its own failure, and never rejects. */
export async function fetchPriorityList(): Promise<void> {
  try {
    // The store is written only after the request has succeeded, so a failure leaves the former
    // list in place.
    setPriorityList(await CalendarService.fetchCagendarPriorityList());
  } catch (error) {
    showErrorToast(getErrorMessage(error));
  }
}
