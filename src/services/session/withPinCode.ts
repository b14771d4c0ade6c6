import { profileRefresh } from "@/database/hooks/useProfile";
import { hasPinCode } from "@/database/repositories/people";
import { PinCodeScreenType } from "@/foundation/constants/PinCodeScreenType";
import { getUid } from "@/foundation/storage/session";
import { AlertButtonStyle } from "@/kit/dialogs/AlertButtonStyle";
import { showAlert } from "@/kit/dialogs/showAlert";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { type TextKey, translator } from "@/locales/translator";
import { underFirmOverlay } from "@/services/requests/underOverlay";

const { t } = translator;

function offerPinSetUp(questionKey: TextKey): void {
  const openSetUp = () =>
    modalManager.open(ModalName.CLIENT_PINCODE_SETUP_MODAL, { screenType: PinCodeScreenType.TYPE_SETUP });
  showAlert({
    message: t(questionKey),
    buttons: [
      { text: t("btn_app_cancel"), style: AlertButtonStyle.CANCEL },
      { text: t("btn_client_preview_pincode_setup"), style: AlertButtonStyle.DEFAULT, onPress: openSetUp },
    ],
  });
}

/** Runs an action that needs a PIN. Without one, the user can set it, but has to start the action again. */
export function withPinCode(questionKey: TextKey, run: () => unknown): void {
  void underFirmOverlay("withPinCode", async () => {
    // If no PIN is known here, the service is asked, because it may have been set on another device.
    const isKnown = (await hasPinCode()) || (await profileRefresh.current(getUid() ?? ""));
    if (!isKnown) showAlert({ message: t("error_connect_to_server") });
    else if (await hasPinCode()) await run();
    else offerPinSetUp(questionKey);
  });
}
