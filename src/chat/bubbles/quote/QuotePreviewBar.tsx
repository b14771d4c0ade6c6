import { useMessage } from "@/database/hooks/useMessage";
import type { Message } from "@/database/records/Message";
import { getUserDisplayName } from "@/database/records/personNames";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { QuoteSummary } from "./QuoteSummary";

const Bar = styled.div({
  display: "flex",
  alignItems: "center",
  gap: Spacing.xs,
  padding: `${Spacing.xs}px ${Spacing.xs}px ${Spacing.xs}px ${Spacing.md}px`,
});

interface QuotePreviewBarProperties {
  message: Message;
  turnOffQuote(): void;
}

/** Above the input: the message that is being answered. It follows an edit or a recall that comes meanwhile. */
export function QuotePreviewBar({ message, turnOffQuote }: QuotePreviewBarProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const quoted = useMessage(message.group_id, message.message_id) ?? message;
  const title = `${t("title_message_quote_reply")} ${getUserDisplayName(quoted.creator, undefined, false)}`;
  return (
    <Bar role="group" aria-label={title}>
      <QuoteSummary title={title} quoted={quoted} accent={color.primary} />
      <MyIconButton icon={<CloseIcon size={20} />} label={t("btn_app_close")} onPress={turnOffQuote} />
    </Bar>
  );
}
