/*
 * Fills the window with a notice about a failed connection and a button to retry. It is a modal,
 * so it lies above the current screen, and the opener supplies the retry as `onPress`.
 */
import { MyButton } from "@/kit/buttons/MyButton";
import { Dialog } from "@/kit/dialogs/Dialog";
import { DialogTitle } from "@/kit/dialogs/dialogPieces";
import { Drawing, type Layers } from "@/kit/empty/Drawing";
import type { ModalName, ShownModal } from "@/kit/modals/ModalName";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

/**
 * Extends the interface of the modal system, so that the type of `onPress` is known wherever this
 * modal is opened.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.SPLASH_NETWORK_ERROR]: { onPress(): void };
  }
}

/**
 * A cloud, a circle of radius 4 around (12, 18), and a cross from 10.6 to 13.4, which is centred
 * in that circle.
 */
const CROSSED_CLOUD: Layers = [
  "M6.5 18.5a4.5 4.5 0 0 1-.6-8.96 6.2 6.2 0 0 1 12.1.5 4.25 4.25 0 0 1-.5 8.46Z",
  "M12 14a4 4 0 1 0 0 8 4 4 0 0 0 0-8Z",
  "m10.6 16.6 2.8 2.8m0-2.8-2.8 2.8",
];

const WholeWindow = styled(Dialog, {
  position: "fixed",
  inset: 0,
  alignItems: "center",
  justifyContent: "center",
  gap: Spacing.md,
  padding: Spacing.xsl,
  borderRadius: 0,
  textAlign: "center",
});

/**
 * A press does not close the modal here; `runStartChecks` closes it when it runs.
 */
export function SplashNetworkErrorModal({ onPress }: ShownModal<ModalName.SPLASH_NETWORK_ERROR>) {
  const { t } = useTranslator();
  return (
    <WholeWindow role="alertdialog">
      <svg aria-hidden="true" viewBox="0 0 24 24" width={140} height={137}>
        <Drawing layers={CROSSED_CLOUD} />
      </svg>
      <DialogTitle>{t("msg_splash_network_error")}</DialogTitle>
      <MyButton title={t("btn_splash_retry")} style={{ minWidth: 200 }} onPress={() => onPress()} />
    </WholeWindow>
  );
}
