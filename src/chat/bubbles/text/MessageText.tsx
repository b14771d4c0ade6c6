/*
 * Assembles the bubble of a text message from top to bottom: link preview, quote, main text, the
 * text in the other language and the tail. getShownTexts decides which text is the main one, and
 * the view state of the chat decides whether the other is unfolded. Both texts get the same list
 * of mentioned people, so names are marked in either.
 */
import { Bubble } from "@/chat/bubbles/Bubble";
import type { BubbleProperties } from "@/chat/bubbles/BubbleProperties";
import { MessageQuotes } from "@/chat/bubbles/quote/MessageQuotes";
import { useChatViewState } from "@/chat/contexts/ChatViewStateProvider";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { getShownTexts } from "./getShownTexts";
import { LinkPreviewCard } from "./LinkPreviewCard";
import { TypedText } from "./TypedText";
import { useMentionedUsers } from "./useMentionedUsers";

/**
 * The line mixes in currentColor, so it follows the colour given to the text below it.
 */
const OtherLanguage = styled.div({
  paddingTop: Spacing.xls,
  borderTop: "1px solid color-mix(in srgb, currentColor 25%, transparent)",
});

/**
 * The path draws the tail for the left side, and the negative scale mirrors it for the right. Its
 * inherited background is that of its parent, so it must remain a direct child of the bubble.
 */
const Tail = styled.span<{ $isMySide: boolean }>(({ $isMySide }) => [
  {
    position: "absolute",
    bottom: 0,
    width: 12,
    height: 12,
    backgroundColor: "inherit",
    clipPath: 'path("M12 0H6C6 6 4 10 0 12H12Z")',
  },
  $isMySide ? { right: -6, scale: "-1 1" } : { left: -6 },
]);

const TRANSLATION_ON_COLOUR = "#CBB7F9";
/**
 * The preview card contains its inline size and so adds nothing to the width of the bubble.
 * Without a width of its own, the bubble would shrink to the text beneath the card.
 */
const WITH_PREVIEW = { width: "60cqw", maxWidth: "100%", paddingTop: Spacing.sm };

export function MessageText({ message, isMySide, isSchedule, isGroupMessages }: BubbleProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const { isExpandTranslate } = useChatViewState();
  const mentioned = useMentionedUsers(message);
  const isMuted = isSchedule || message.is_hide === true;
  // Only the user's own bubble, when neither scheduled nor hidden, counts as coloured; quote and
  // translation choose their colours by this.
  const isOnColour = isMySide && !isMuted;
  const preview = message.content.webContent;
  const { main, other } = getShownTexts(message, t);

  return (
    <Bubble $isMySide={isMySide} $isMuted={isMuted} style={preview?.url ? WITH_PREVIEW : undefined}>
      {preview?.url && <LinkPreviewCard linkPreview={preview} />}
      <MessageQuotes message={message} isOnColour={isOnColour} />
      <TypedText text={main} mentioned={mentioned} hasLinks={isGroupMessages} />
      {isExpandTranslate && other && (
        <OtherLanguage style={{ color: isOnColour ? TRANSLATION_ON_COLOUR : color.text[60] }}>
          <TypedText text={other} mentioned={mentioned} hasLinks={isGroupMessages} />
        </OtherLanguage>
      )}
      <Tail $isMySide={isMySide} />
    </Bubble>
  );
}
