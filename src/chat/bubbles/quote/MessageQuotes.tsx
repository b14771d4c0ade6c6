/*
 * Draws the quote inside a reply as a button. MessageQuotes finds the number of the quoted
 * message, and Quote reads that message, has it described and hands the result to QuoteSummary.
 * The press goes through useJumpToMessage, which is given the reply, so that the way back leads to
 * it.
 */
import { useJumpToMessage } from "@/chat/bubbles/useJumpToMessage";
import { useMessage } from "@/database/hooks/useMessage";
import type { Message } from "@/database/records/Message";
import { getUserDisplayName } from "@/database/records/personNames";
import { format } from "@/foundation/format";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { describeQuote } from "./describeQuote";
import { QuoteSummary } from "./QuoteSummary";

/**
 * For bubbles without the primary colour; on the primary colour the theme's light secondary one is
 * used instead.
 */
const BAR_ON_WHITE = "#B798F9";

const Jump = styled.button({
  display: "flex",
  minWidth: 0,
  marginTop: Spacing.xxxs,
  borderRadius: Radius.xxs,
  outlineColor: "currentColor",
  outlineOffset: 2,
  states: { hover: { opacity: "0.8" } },
});

interface MessageQuotesProperties {
  /** The message that contains the quote. */
  message: Message;
  /** Whether the surrounding bubble has the primary colour. */
  isOnColour: boolean;
}

function Quote({ message, isOnColour, quoteId }: MessageQuotesProperties & { quoteId: number }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const jumpTo = useJumpToMessage(message);
  // Looks in the group of the reply itself, so a quote is expected to come from the same
  // conversation. As long as nothing is found, title and line stay empty, yet the button is there
  // and can be pressed, because the jump needs only the number.
  const quoted = useMessage(message.group_id, quoteId);
  const name = getUserDisplayName(quoted?.creator, undefined, false);
  const description = quoted && describeQuote(quoted, t);
  return (
    <Jump onClick={() => jumpTo(quoteId)}>
      <QuoteSummary
        title={quoted === undefined ? "" : format(t("title_message_quote_reply_message"), name)}
        line={description?.line}
        picture={description?.picture}
        isOnColour={isOnColour}
        barColor={isOnColour ? color.secondaryLight : BAR_ON_WHITE}
      />
    </Jump>
  );
}

/** The quote at the top of a reply. A press jumps to the quoted message. Draws nothing for other messages. */
export function MessageQuotes({ message, isOnColour }: MessageQuotesProperties) {
  // With || a number of 0 counts as missing: the embedded message is tried first, then quoteId,
  // and if both are 0 or absent nothing is drawn. Keeping the hooks in Quote means that messages
  // without a quote read no other message.
  const quoteId = message.content.quoteMessage?.message_id || message.content.quoteId;
  return quoteId ? <Quote message={message} isOnColour={isOnColour} quoteId={quoteId} /> : null;
}
