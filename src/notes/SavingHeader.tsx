/*
 * Draws a dialog header with a save and a close button on its right side. It keeps no state and
 * passes both presses straight to the caller, so saving does not close the dialog by itself.
 */
import type { ReactNode } from "react";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { useTranslator } from "@/locales/translator";

interface SavingHeaderProperties {
  title: string;
  /**
   * Only the picture can be chosen; the button's label is the save text in each case.
   */
  saveIcon: ReactNode;
  onSave(): void;
  onClose(): void;
}

/** The header of an editor's dialog, with a save button beside the one that closes. */
export function SavingHeader({ title, saveIcon, onSave, onClose }: SavingHeaderProperties) {
  const { t } = useTranslator();
  return (
    <MyModalHeader
      title={title}
      rightCustomComponent={
        <>
          <MyIconButton icon={saveIcon} label={t("btn_app_save")} onPress={onSave} />
          <MyIconButton icon={<CloseIcon size={22} />} label={t("btn_app_close")} onPress={onClose} />
        </>
      }
    />
  );
}
