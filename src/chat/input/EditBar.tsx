import type { Message } from "@/database/records/Message";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { TextBoldXs, TextSmGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

const Bar = styled.div({
  display: "flex",
  alignItems: "center",
  gap: Spacing.xs,
  padding: `${Spacing.xs}px ${Spacing.xsm}px 0 ${Spacing.md}px`,
});

const Lines = styled.div(({ theme }) => ({
  flex: 1,
  minWidth: 0,
  paddingLeft: Spacing.xs,
  borderLeft: `2px solid ${theme.color.primary}`,
}));

export function EditBar({ message, onClose }: { message: Message; onClose(): void }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  return (
    <Bar>
      <Lines>
        <TextBoldXs style={{ color: color.primary }}>{t("title_chat_editing")}</TextBoldXs>
        <TextSmGrey autolink={false} numberOfLines={1}>
          {message.content.message}
        </TextSmGrey>
      </Lines>
      <MyIconButton icon={<CloseIcon size={18} />} label={t("label_chat_cancel_edit")} onPress={onClose} />
    </Bar>
  );
}
