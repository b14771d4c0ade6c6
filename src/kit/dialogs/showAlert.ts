import type { ReactNode } from "react";
import type { TwoButtonLayout } from "@/kit/buttons/MyTwoButtonBar";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import type { MyTextProperties } from "@/kit/text/MyText";
import { translator } from "@/locales/translator";
import type { AlertButton } from "./AlertButtonStyle";

export enum AlertIconType {
  SUCCESS = "SUCCESS",
  WARNING = "WARNING",
}

export interface AlertProperties {
  title?: string;
  renderTitle?(): ReactNode;
  /** May contain the inline markup of `MyText`. */
  message?: string;
  onHighlightPress?: MyTextProperties["onPress"];
  colorMessageHighlight?: string;
  renderContent?: ReactNode;
  /** Replaces the icon of `iconType`. */
  icon?: ReactNode;
  iconType?: AlertIconType;
  /** Only the first cancel button and the first other button are shown. Without the list, there is one OK button. */
  buttons?: readonly AlertButton[];
  /** If options are given, Escape and a press beside the card close the alert only with `cancelable`. */
  options?: { autoHide?: boolean; delayTimeHide?: number; cancelable?: boolean };
  buttonType?: TwoButtonLayout;
  /** False gives a row of text buttons, one for each of `buttons`. An `iconType` always has the large ones. */
  isLargeButton?: boolean;
  businessId?: string;
  onCloseCallback?(): void;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.ALERT]: AlertProperties;
  }
}

/** There is only one alert at a time: this one replaces any other, and is shown above all open modals. */
export function showAlert(alert: AlertProperties): void {
  modalManager.close(ModalName.ALERT);
  modalManager.open(ModalName.ALERT, alert);
}

/** Says that the desktop app does not offer a feature. As a press handler, it gets an event in place of the id. */
export function showFeatureDevelopingAlert(businessId?: unknown): void {
  showAlert({
    businessId: typeof businessId === "string" ? businessId : undefined,
    message: translator.t("msg_app_feature_developing"),
    buttons: [{ text: translator.t("btn_app_ok") }],
  });
}
