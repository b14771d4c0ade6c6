/*
 * Gives the language dialogs a common frame: a header, scrolling content and a button below it.
 * The sheet and its header share `onClose`.
 */
import type { ReactNode } from "react";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { BottomSheet } from "@/kit/dialogs/BottomSheet";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { PlainScrollView } from "@/kit/layout/views";
import { useTranslator } from "@/locales/translator";

interface LanguageSheetProperties {
  buttonTitle: string;
  /**
   * The sheet does not close itself after this; the caller decides when to close.
   */
  onSubmit(): void;
  onClose(): void;
  children: ReactNode;
}

export function LanguageSheet({ buttonTitle, onSubmit, onClose, children }: LanguageSheetProperties) {
  const { t } = useTranslator();
  return (
    <BottomSheet onClose={onClose}>
      <MyModalHeader title={t("title_choose_language")} onRightPress={onClose} />
      <PlainScrollView>{children}</PlainScrollView>
      <MyBottomBarButton title={buttonTitle} onPress={onSubmit} />
    </BottomSheet>
  );
}
