/** In-app payments, which need a registered card and the PIN. */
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

/** Called with the digest of the PIN. */
type OnPin = (pincode: string) => void;

/** False for a missing or unreadable amount, such as "12,000". */
const isFree = (amount: Amount | undefined) => isNotNullOrEmpty(amount) && Number(amount) === 0;

/** Returns whether a required card is missing, and tells the user. */
export function checkCardRequired(isInApp: boolean, cardId: string | undefined, amount?: Amount): boolean {
  if (!isInApp || isNotNullOrEmpty(cardId) || isFree(amount)) return false;
  showErrorToast(t("msg_client_payment_not_card_add"));
  return true;
}

/** Without a PIN, the user can set one, but has to start the payment again. */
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
  // If no PIN is known here, the service is asked, because it may have been set on another device.
  const isKnown = (await hasPinCode()) || (await profileRefresh.current(getUid() ?? ""));
  if (!isKnown) showAlert({ message: t("error_connect_to_server") });
  else if (await hasPinCode()) openPinCodeScreen(true, onPin);
  else offerPinSetUp(onPin);
}

/** Returns true if a PIN is required. The payment then continues in `onPin`, once the user has entered it. */
export function requirePinForPayment(onPin: OnPin, isInApp: boolean, amount?: Amount): boolean {
  if (!isInApp || isFree(amount)) return false;
  void underOverlay("requirePinForPayment", () => askForPin(onPin));
  return true;
}
