/*
 * Lays out a strip with a two-line summary of a message and a close button beside it. The message
 * passes through describeQuote, which yields texts and a picture, and then to QuoteSummary, which
 * draws them. The caller provides the title and decides what closing means, so no state is held
 * here.
 */
import type { Message } from "@/database/records/Message";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { describeQuote } from "./describeQuote";
import { QuoteSummary } from "./QuoteSummary";

const Bar = styled.div({
  display: "flex",
  alignItems: "center",
  gap: Spacing.xs,
  padding: `${Spacing.xs}px ${Spacing.xsm}px ${Spacing.xs}px ${Spacing.md}px`,
});

interface MessageBarProperties {
  /** The input field below refers to it by `aria-describedby`. */
  id: string;
  title: string;
  message: Message;
  closeLabel: string;
  onClose(): void;
}

/** The bar above the input that shows the message being replied to or edited. */
export function MessageBar({ id, title, message, closeLabel, onClose }: MessageBarProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  // The fallback applies only when barLine is undefined. A note with the text "Hi" has a line of
  // label and "Hi" but a barLine of the label alone, whereas a plain text has no barLine and shows
  // its line.
  const { line, barLine = line, picture } = describeQuote(message, t);
  return (
    <Bar role="group" aria-label={title}>
      <QuoteSummary id={id} title={title} line={barLine} picture={picture} barColor={color.primary} />
      <MyIconButton icon={<CloseIcon size={20} />} label={closeLabel} onPress={onClose} />
    </Bar>
  );
}
