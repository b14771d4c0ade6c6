/** Changes to the user's addresses. Each returns whether it succeeded. Forms pass `onFailure` to show the message. */
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { appStore } from "@/foundation/state/appStore";
import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { showErrorToast, showSuccessToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import {
  createAddressSuccess,
  deleteAddressSuccess,
  fetchAddressListSuccess,
  updateAddressSuccess,
} from "@/people/profile/profileSlice";
import { ProfileService } from "@/services/api/ProfileService";
import type { AddressRequest, ShippingAddress } from "@/services/api/ShippingAddress";
import { AnswerOrder } from "@/services/requests/AnswerOrder";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { underOverlay } from "@/services/requests/underOverlay";

type OnFailure = (message: string) => void;

const { t } = translator;

const answers = new AnswerOrder();

/** Fetches again if an address was changed during the request. Rejects after a failure. */
export async function fetchAddressList(): Promise<void> {
  appStore.dispatch(fetchAddressListSuccess(await answers.fetchUnchanged(ProfileService.fetchAddressList)));
}

export const createAddress = (request: AddressRequest, onFailure: OnFailure): Promise<boolean> =>
  underOverlay(
    "createAddress",
    async () => {
      const address = await ProfileService.createAddress(request);
      answers.noteChange();
      appStore.dispatch(createAddressSuccess(address));
      showSuccessToast(t("msg_create_address_success"));
    },
    onFailure,
  );

export const updateAddress = (
  request: AddressRequest & { address_id: string },
  onFailure: OnFailure,
): Promise<boolean> =>
  underOverlay(
    "updateAddress",
    async () => {
      const address = await ProfileService.updateAddress(request);
      answers.noteChange();
      appStore.dispatch(updateAddressSuccess(address));
      eventBus.emit(AppEvent.SHIPPING_ADDRESS_CHANGED, { action: "UPDATE", address });
      showSuccessToast(t("msg_update_address_success"));
    },
    onFailure,
  );

export const deleteAddress = (address_id: string): Promise<boolean> =>
  underOverlay(
    "deleteAddress",
    async () => {
      await ProfileService.deleteAddress({ address_id });
      answers.noteChange();
      appStore.dispatch(deleteAddressSuccess({ address_id }));
      eventBus.emit(AppEvent.SHIPPING_ADDRESS_CHANGED, { action: "DELETE", address: { id: address_id } });
      showSuccessToast(t("msg_delete_address_success"));
    },
    alertLostConnection,
  );

export function askToDeleteAddress({ id, is_default }: ShippingAddress, onDeleted?: () => void): void {
  if (is_default) {
    showErrorToast(t("invalid_create_address_confirm_delete_default"));
    return;
  }
  askToConfirm({
    message: t("title_delete_address_confirm"),
    cancelLabel: "btn_create_address_confirm_delete_cancel",
    confirmLabel: "btn_create_address_confirm_delete_ok",
    onConfirm: async () => (await deleteAddress(id)) && onDeleted?.(),
  });
}
