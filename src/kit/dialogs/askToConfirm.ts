/*
 * Turns a question with two label keys into the properties of an alert, translating the labels at
 * the call and passing the other fields on to `showAlert`.
 */
import { type TextKey, translator } from "@/locales/translator";
import { AlertButtonStyle } from "./AlertButtonStyle";
import { type AlertProperties, showAlert } from "./showAlert";

interface Question extends Pick<AlertProperties, "title" | "message" | "renderContent"> {
  cancelLabel: TextKey;
  confirmLabel: TextKey;
  /**
   * Runs when the second button is pressed; a cancelled question reports nothing back.
   */
  onConfirm(): void;
}

/** An alert with two buttons, of which only the second does anything. */
export function askToConfirm({ cancelLabel, confirmLabel, onConfirm, ...alert }: Question): void {
  showAlert({
    ...alert,
    buttons: [
      { text: translator.t(cancelLabel), style: AlertButtonStyle.CANCEL },
      { text: translator.t(confirmLabel), onPress: onConfirm },
    ],
  });
}
