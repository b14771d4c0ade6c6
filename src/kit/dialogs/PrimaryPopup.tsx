/*
 * Shows a picture as a popup, with a close button and an action button laid over it. The dialog's
 * card is made transparent and without shadow, so only the picture is seen. Each way out closes
 * the popup, but only the action button goes on to call `onPress`.
 */
import { MyButton } from "@/kit/buttons/MyButton";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { Dialog } from "./Dialog";

interface PrimaryPopupProperties {
  /** The address of the picture. */
  source: string;
  /**
   * Sets the card's size together with `height`. The picture is stretched to fill it, so the two
   * should have the picture's proportions.
   */
  width: number;
  height: number;
  /**
   * Also names the dialog for screen readers, since the picture has an empty `alt`.
   */
  buttonTitle: string;
  onPress?(): void;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.PRIMARY_POPUP]: PrimaryPopupProperties;
  }
}

const close = () => modalManager.close(ModalName.PRIMARY_POPUP);

export function PrimaryPopup({ source, width, height, buttonTitle, onPress }: PrimaryPopupProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  return (
    <Dialog
      label={buttonTitle}
      style={{ width, height, backgroundColor: "transparent", boxShadow: "none" }}
      onClose={close}
    >
      <img src={source} alt="" style={{ width: "100%", height: "100%" }} />
      <MyIconButton
        icon={<CloseIcon size={20} />}
        label={t("btn_app_close")}
        style={{ position: "absolute", top: 21, right: 28, borderRadius: "50%", backgroundColor: color.interface[0] }}
        onPress={close}
      />
      <MyButton
        title={buttonTitle}
        color={color.interface[0]}
        titleColor={color.text[80]}
        heightType={56}
        borderRadius={36}
        style={{ position: "absolute", insetInline: "10%", bottom: 38 }}
        styleTitle={{ fontSize: FontSize.md }}
        onPress={() => {
          // Closes first, so that a popup opened by `onPress` under the same name stays open.
          close();
          onPress?.();
        }}
      />
    </Dialog>
  );
}
