/*
 * Asks the user to confirm a language change, using the global `translator` because hooks work
 * only while a component renders.
 */
import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { translator } from "@/locales/translator";

export function askToChangeLanguage(onConfirm: () => void): void {
  askToConfirm({
    message: translator.t("title_setting_language_confirm"),
    cancelLabel: "btn_app_cancel",
    confirmLabel: "btn_app_ok",
    onConfirm,
  });
}
