import type { ReactNode } from "react";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { useTranslator } from "@/locales/translator";
import { MyModalHeader } from "./MyModalHeader";

interface HeaderProperties {
  title: string;
  icon: ReactNode;
  label: string;
  /** Without it, the action button is not shown. */
  onPress?(): void;
  onClose(): void;
}

/** A modal's header with one more button before the close button. */
export function HeaderWithAction({ title, onClose, ...action }: HeaderProperties) {
  const { t } = useTranslator();
  return (
    <MyModalHeader
      title={title}
      rightCustomComponent={
        <>
          {action.onPress && <MyIconButton {...action} />}
          <MyIconButton icon={<CloseIcon size={22} />} label={t("btn_app_close")} onPress={onClose} />
        </>
      }
    />
  );
}
