import type { ReactNode } from "react";
import type { AlertButton } from "./AlertButtonStyle";
import { Dialog, type DialogProperties } from "./Dialog";
import { DialogButton, DialogButtonRow } from "./dialogPieces";

interface MyModalFrameProperties extends Omit<DialogProperties, "backdrop"> {
  visible?: boolean;
  /** The same as `children`. */
  componentContent?: ReactNode;
  /** Replaces the row of `buttons`. */
  componentFooter?: ReactNode;
  /** Each button calls `onClose` before its own handler. */
  buttons?: readonly AlertButton[];
  needTransparent?: boolean;
}

/** The frame of the centred modals: a column at most 600 wide and 800 high that never outgrows the window. */
export function MyModalFrame({
  visible = true,
  componentContent,
  children = componentContent,
  componentFooter,
  buttons = [],
  needTransparent,
  style,
  ...dialog
}: MyModalFrameProperties) {
  if (!visible) return null;
  const press = (button: AlertButton) => {
    dialog.onClose?.();
    button.onPress?.();
  };
  return (
    <Dialog
      {...dialog}
      backdrop={needTransparent ? "clear" : "dim"}
      style={{ width: 600, maxHeight: "min(800px, 100%)", ...style }}
    >
      {children}
      {componentFooter ??
        (buttons.length > 0 && (
          <DialogButtonRow style={{ padding: 8, paddingTop: 0 }}>
            {buttons.map((button) => (
              <DialogButton key={button.text} type={button.style} onPress={() => press(button)}>
                {button.text}
              </DialogButton>
            ))}
          </DialogButtonRow>
        ))}
    </Dialog>
  );
}
