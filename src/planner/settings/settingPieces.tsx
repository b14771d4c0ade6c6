/** What the planner's settings and the editors behind them have in common. */
import type { ReactNode } from "react";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { PlainView } from "@/kit/layout/views";
import { TextBoldSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

interface HeaderProperties {
  title: string;
  icon: ReactNode;
  label: string;
  /** Without it the action is not offered. */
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

const Box = styled(PlainView, ({ theme }) => ({
  gap: Spacing.xs,
  margin: `${Spacing.md}px ${Spacing.md}px ${Spacing.xs}px`,
  padding: Spacing.sm,
  border: `1px solid ${theme.color.lineDark}`,
  borderRadius: Radius.md,
}));

export function PreviewBox({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Box role="group" aria-label={title}>
      <TextBoldSm>{title}</TextBoldSm>
      {children}
    </Box>
  );
}
