import { AlertButtonStyle } from "@/kit/dialogs/AlertButtonStyle";
import { showAlert } from "@/kit/dialogs/showAlert";
import { translator } from "@/locales/translator";

export function askToChangeLanguage(onConfirmed: () => void): void {
  showAlert({
    message: translator.t("title_setting_language_confirm"),
    buttons: [
      { text: translator.t("btn_app_cancel"), style: AlertButtonStyle.CANCEL },
      { text: translator.t("btn_app_ok"), onPress: onConfirmed },
    ],
  });
}
