/** A payment in the app needs a registered card and the PIN. */
import { profileRefresh } from "@/database/hooks/useProfile";
import { hasPinCode } from "@/database/repositories/people";
import { PinCodeScreenType } from "@/foundation/constants/PinCodeScreenType";
import { isNotNullOrEmpty } from "@/foundation/emptiness";
import { getUid } from "@/foundation/storage/session";
import { AlertButtonStyle } from "@/kit/dialogs/AlertButtonStyle";
import { showAlert } from "@/kit/dialogs/showAlert";
import { showErrorToast } from "@/kit/feedback/toasts";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { translator } from "@/locales/translator";
import { underOverlay } from "@/services/requests/underOverlay";

const { t } = translator;

export type Amount = number | string | null;

/** Takes the PIN's digest. */
type OnPin = (pincode: string) => void;

/** An amount that is missing or cannot be read, such as "12,000", is not free. */
const isFree = (amount: Amount | undefined) => isNotNullOrEmpty(amount) && Number(amount) === 0;

/** Answers true, having said so, when the payment lacks its card. */
export function checkCardRequired(isInApp: boolean, cardId: string | undefined, amount?: Amount): boolean {
  if (!isInApp || isNotNullOrEmpty(cardId) || isFree(amount)) return false;
  showErrorToast(t("msg_client_payment_not_card_add"));
  return true;
}

/** Setting a first PIN does not go on to pay. */
export function openPinCodeScreen(hasPin: boolean, callback: OnPin): void {
  const screenType = hasPin ? PinCodeScreenType.TYPE_PAYMENT : PinCodeScreenType.TYPE_SETUP;
  modalManager.open(ModalName.CLIENT_PINCODE_SETUP_MODAL, { screenType, callback });
}

function offerPinSetUp(onPin: OnPin): void {
  showAlert({
    message: t("title_client_preview_not_pincode_setup_description"),
    buttons: [
      { text: t("btn_app_cancel"), style: AlertButtonStyle.CANCEL },
      {
        text: t("btn_client_preview_pincode_setup"),
        style: AlertButtonStyle.DEFAULT,
        onPress: () => openPinCodeScreen(false, onPin),
      },
    ],
  });
}

async function askForPin(onPin: OnPin): Promise<void> {
  // A PIN may have been set on another device, so only the service can say that there is none.
  const isKnown = (await hasPinCode()) || (await profileRefresh.current(getUid() ?? ""));
  if (!isKnown) showAlert({ message: t("error_connect_to_server") });
  else if (await hasPinCode()) openPinCodeScreen(true, onPin);
  else offerPinSetUp(onPin);
}

/** Answers true when it has taken over: the payment goes on in `onPin`, if at all. */
export function requirePinForPayment(onPin: OnPin, isInApp: boolean, amount?: Amount): boolean {
  if (!isInApp || isFree(amount)) return false;
  void underOverlay("requirePinForPayment", () => askForPin(onPin));
  return true;
}
