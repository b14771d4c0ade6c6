/*
 * Shows a warning dialog with a text and a single button that closes it. The caller may replace
 * either the text or the button, and without them the dialog falls back to its translated
 * defaults. It reports nothing back.
 */
import type { ReactNode } from "react";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { AlertPicture } from "@/kit/dialogs/AlertPicture";
import { DialogCard, DialogMessage, DialogTitle } from "@/kit/dialogs/dialogPieces";
import { AlertIconType } from "@/kit/dialogs/showAlert";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

interface DepositWarningProperties {
  /**
   * An empty string counts as missing, so the default text appears instead of a blank message.
   */
  description?: string;
  /** Replaces the button. */
  bottomView?: ReactNode;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.DEPOSIT_WARNING_MODAL]: DepositWarningProperties;
  }
}

const close = () => modalManager.close(ModalName.DEPOSIT_WARNING_MODAL);

/** Warns that the cart's total is below the deposit for a booking. */
export function DepositWarningModal({ description, bottomView }: DepositWarningProperties) {
  const { t } = useTranslator();
  // A `bottomView` is given no function for closing, so a button in it has to close the modal by
  // its name. The card's own `onClose` works either way.
  return (
    <DialogCard
      role="alertdialog"
      style={{ maxWidth: "90%", alignItems: "center", textAlign: "center" }}
      onClose={close}
    >
      <AlertPicture type={AlertIconType.WARNING} />
      <DialogTitle style={{ marginTop: Spacing.md }}>{t("title_popup_noti_deposit_warning")}</DialogTitle>
      <DialogMessage>{description || t("title_popup_noti_deposit_warning_description")}</DialogMessage>
      {bottomView || (
        <MyTextButton
          data-autofocus
          title={t("btn_popup_noti_deposit_warning_ok")}
          style={{ marginTop: Spacing.xs, padding: `${Spacing.xsm}px ${Spacing.xsl}px` }}
          onPress={close}
        />
      )}
    </DialogCard>
  );
}
