/** Changes to the user's addresses. Each returns whether it succeeded. Forms pass `onFailure` to show the message. */
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { appStore, readState } from "@/foundation/state/appStore";
import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { showErrorToast, showSuccessToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import {
  createAddressSuccess,
  deleteAddressSuccess,
  fetchAddressListSuccess,
  selectAddressList,
  updateAddressSuccess,
} from "@/people/profile/profileSlice";
import { ProfileService } from "@/services/api/ProfileService";
import type { AddressRequest, ShippingAddress } from "@/services/api/ShippingAddress";
import { AnswerOrder } from "@/services/requests/AnswerOrder";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { type Attempt, type Creation, createOnce, isSameText } from "@/services/requests/createOnce";
import { underOverlay } from "@/services/requests/underOverlay";

type OnFailure = (message: string) => void;

const { t } = translator;

/**
 * Shared by the whole module. Each successful write notes a change here, which lets a list fetch
 * under way find out that its answer may be outdated. A new action that writes addresses has to do
 * the same.
 */
const answers = new AnswerOrder();

/** Fetches again if an address was changed during the request. Rejects after a failure. */
export async function fetchAddressList(): Promise<void> {
  // The dispatch waits for the answer, so a failed fetch leaves the stored list as it was.
  appStore.dispatch(fetchAddressListSuccess(await answers.fetchUnchanged(ProfileService.fetchAddressList)));
}

/**
 * What a created address is recognised by. The note and the default flag are not compared, so a
 * difference there alone does not make it another address.
 */
const WRITTEN_FIELDS = ["full_name", "phone_number", "name", "detail_address"] as const;

/**
 * Lets createOnce find out whether a creation whose answer was lost took effect: an address that
 * was not known before and matches the request is taken as its result.
 */
const addressCreation: Creation<AddressRequest, ShippingAddress> = {
  send: ProfileService.createAddress,
  // Asks the service and not the store, whose list may be old.
  knownIds: async () => (await ProfileService.fetchAddressList()).map(({ id }) => id),
  look: () => ProfileService.fetchAddressList(),
  isFrom: (address, request) => WRITTEN_FIELDS.every((field) => isSameText(address[field], request[field])),
};

/**
 * A retry must pass the same attempt object to be recognised. A fresh one, as the default gives,
 * makes a second equal address possible.
 */
export const createAddress = (request: AddressRequest, onFailure: OnFailure, attempt: Attempt = {}): Promise<boolean> =>
  underOverlay(
    "createAddress",
    async () => {
      const address = await createOnce(attempt, request, addressCreation);
      answers.noteChange();
      appStore.dispatch(createAddressSuccess(address));
      showSuccessToast(t("msg_create_address_success"));
    },
    onFailure,
  );

/** Changes on other devices are not pushed, so `change` gets the address as the service has it now. */
export const updateAddress = (
  address_id: string,
  change: (current?: ShippingAddress) => AddressRequest,
  onFailure: OnFailure,
): Promise<boolean> =>
  underOverlay(
    "updateAddress",
    async () => {
      // Comes first so that the merge works on current data. If it fails, no update is sent.
      await fetchAddressList();
      // Undefined if the address was deleted elsewhere. `change` must be able to deal with that.
      const current = readState(selectAddressList).find(({ id }) => id === address_id);
      // The id is written last, so nothing returned by `change` can replace it.
      const address = await ProfileService.updateAddress({ ...change(current), address_id });
      answers.noteChange();
      appStore.dispatch(updateAddressSuccess(address));
      // Sent after the store is updated, so a listener that reads the store finds the new address.
      eventBus.emit(AppEvent.SHIPPING_ADDRESS_CHANGED, { action: "UPDATE", address });
      showSuccessToast(t("msg_update_address_success"));
    },
    onFailure,
  );

/**
 * Takes no onFailure, as it can be started without a form that would show the message.
 */
export const deleteAddress = (address_id: string): Promise<boolean> =>
  underOverlay(
    "deleteAddress",
    async () => {
      await ProfileService.deleteAddress({ address_id });
      answers.noteChange();
      appStore.dispatch(deleteAddressSuccess({ address_id }));
      // Carries the id alone, so listeners for "DELETE" cannot count on the other fields.
      eventBus.emit(AppEvent.SHIPPING_ADDRESS_CHANGED, { action: "DELETE", address: { id: address_id } });
      showSuccessToast(t("msg_delete_address_success"));
    },
    alertLostConnection,
  );

/**
 * The default address is refused before the question is asked.
 */
export function askToDeleteAddress({ id, is_default }: ShippingAddress, onDeleted?: () => void): void {
  if (is_default) {
    showErrorToast(t("invalid_create_address_confirm_delete_default"));
    return;
  }
  askToConfirm({
    message: t("title_delete_address_confirm"),
    cancelLabel: "btn_create_address_confirm_delete_cancel",
    confirmLabel: "btn_create_address_confirm_delete_ok",
    // The follow-up runs only after a successful deletion, so a failed one leaves the form open.
    onConfirm: async () => (await deleteAddress(id)) && onDeleted?.(),
  });
}
