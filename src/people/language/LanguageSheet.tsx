import type { ReactNode } from "react";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { PlainScrollView } from "@/kit/layout/views";
import { useTranslator } from "@/locales/translator";

const AT_THE_BOTTOM = { position: "fixed", bottom: 0, borderRadius: "20px 20px 0 0" } as const;

interface LanguageSheetProperties {
  buttonTitle: string;
  onSubmit(): void;
  onClose(): void;
  children: ReactNode;
}

export function LanguageSheet({ buttonTitle, onSubmit, onClose, children }: LanguageSheetProperties) {
  const { t } = useTranslator();
  return (
    <MyModalFrame style={AT_THE_BOTTOM} onClose={onClose}>
      <MyModalHeader title={t("title_choose_language")} onRightPress={onClose} />
      <PlainScrollView>{children}</PlainScrollView>
      <MyBottomBarButton title={buttonTitle} onPress={onSubmit} />
    </MyModalFrame>
  );
}
