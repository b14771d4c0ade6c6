/*
 * Draws a bar with a summary of the message that is being edited and a button to cancel. It keeps
 * no state: the button only calls onClose, and the caller has to end the edit and remove the bar.
 */
import { QuoteSummary } from "@/chat/bubbles/quote/QuoteSummary";
import type { Message } from "@/database/records/Message";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

const Bar = styled.div({
  display: "flex",
  alignItems: "center",
  gap: Spacing.xs,
  padding: Spacing.xs,
  paddingLeft: Spacing.md,
});

export function EditBar({ message, onClose }: { message: Message; onClose(): void }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  // Used twice, as the visible heading and as the group's name for screen readers, so the two
  // cannot differ.
  const title = t("title_chat_editing");
  return (
    <Bar role="group" aria-label={title}>
      <QuoteSummary title={title} quoted={message} accent={color.primary} />
      <MyIconButton icon={<CloseIcon size={20} />} label={t("label_chat_cancel_edit")} onPress={onClose} />
    </Bar>
  );
}
