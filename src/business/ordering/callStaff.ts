/*
 * Calls the staff for a group order and confirms it with an alert that hides itself.
 */
import { AlertIconType, showAlert } from "@/kit/dialogs/showAlert";
import { translator } from "@/locales/translator";
import { OrderService } from "@/services/api/OrderService";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { underOverlay } from "@/services/requests/underOverlay";

/** Calls the staff to the table of the group order. */
export async function callStaff(groupId: string): Promise<void> {
  // A function and not a promise, so that underOverlay decides when the request starts.
  const call = () => OrderService.callStaff({ group_order_id: groupId });
  // A falsy result ends the call without the success alert.
  if (!(await underOverlay("callStaff", call, alertLostConnection))) return;
  showAlert({
    iconType: AlertIconType.SUCCESS,
    message: translator.t("title_success_modal_call_kiosk_staff_success"),
    buttons: [],
    options: { autoHide: true },
  });
}
