/** In-app payments, which need a registered card and the PIN. */
import { PinCodeScreenType } from "@/foundation/constants/PinCodeScreenType";
import { isNotNullOrEmpty } from "@/foundation/emptiness";
import { showErrorToast } from "@/kit/feedback/toasts";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { translator } from "@/locales/translator";
import { withPinCode } from "@/services/session/withPinCode";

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

const openPinCodeScreen = (callback: OnPin) =>
  modalManager.open(ModalName.CLIENT_PINCODE_SETUP_MODAL, { screenType: PinCodeScreenType.TYPE_PAYMENT, callback });

/** Returns true if a PIN is required. The payment then continues in `onPin`, once the user has entered it. */
export function requirePinForPayment(onPin: OnPin, isInApp: boolean, amount?: Amount): boolean {
  if (!isInApp || isFree(amount)) return false;
  withPinCode("title_client_preview_not_pincode_setup_description", () => openPinCodeScreen(onPin));
  return true;
}
