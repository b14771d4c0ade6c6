/*
 * Shows a success picture with a short text and closes itself after 800 ms. The timer starts when
 * the modal is mounted and then calls `callback`, while Escape or a press beside the card just
 * closes the modal.
 */
import { useEffect } from "react";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { Spacing } from "@/kit/theme/tokens";
import { AlertPicture } from "./AlertPicture";
import { DialogCard, DialogTitle } from "./dialogPieces";
import { AlertIconType } from "./showAlert";

interface SuccessModalProperties {
  content?: string;
  /** Called when the modal has closed by itself, not when it was dismissed. */
  callback?(): void;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.MY_CUSTOM_SUCCESS]: SuccessModalProperties;
  }
}

const DRAWN_CHECK = { strokeDasharray: 24, animation: "draw-stroke 1s ease-out infinite" };

const close = () => modalManager.close(ModalName.MY_CUSTOM_SUCCESS);

export function MyCustomSuccessModal({ content, callback }: SuccessModalProperties) {
  useEffect(() => {
    const timer = setTimeout(() => {
      // Closing comes first, so that the callback can open another modal.
      close();
      callback?.();
    }, 800);
    // Unmounting stops the timer, which is why a dismissed modal never calls `callback`. A new
    // `callback` function also restarts the 800 ms, so callers should keep it stable.
    return () => clearTimeout(timer);
  }, [callback]);

  return (
    <DialogCard
      role="alertdialog"
      style={{ position: "absolute", top: "45%", width: "auto", minWidth: 180, alignItems: "center", gap: Spacing.md }}
      onClose={close}
    >
      <AlertPicture type={AlertIconType.SUCCESS} size={100} markStyle={DRAWN_CHECK} />
      <DialogTitle style={{ fontWeight: 700, textAlign: "center" }}>{content}</DialogTitle>
    </DialogCard>
  );
}
