import { Bubble } from "@/chat/bubbles/Bubble";
import type { BubbleProperties } from "@/chat/bubbles/BubbleProperties";
import { MessageQuotes } from "@/chat/bubbles/quote/MessageQuotes";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useChatViewState } from "@/messaging";
import { getMyTranslations } from "./getMyTranslations";
import { LinkPreviewCard } from "./LinkPreviewCard";
import { TypedText } from "./TypedText";
import { useMentionedUsers } from "./useMentionedUsers";

const OtherLanguage = styled.div({
  paddingTop: Spacing.xls,
  borderTop: "1px solid color-mix(in srgb, currentColor 25%, transparent)",
  opacity: 0.7,
});

const WITH_PREVIEW = { minWidth: "min(60cqw, 340px)", paddingTop: Spacing.sm };

export function MessageText({ message, isMySide, isSchedule, isGroupMessages }: BubbleProperties) {
  const { t } = useTranslator();
  const { isExpandTranslate } = useChatViewState();
  const mentioned = useMentionedUsers(message);
  const isMuted = isSchedule || message.is_hide === true;
  const preview = message.content.webContent;
  const body = message.content.message ?? "";
  const translations = getMyTranslations(message);

  // Everybody reads their own language first: the sender what they wrote, the others its translation.
  const mainText = isMySide ? body : (translations[0] ?? body);
  const otherText = isMySide
    ? translations.map((text) => `${t("title_translate_text_content")} ${text}`).join("\n")
    : `${t("title_original_text_content")} ${body}`;

  return (
    <Bubble $isMySide={isMySide} $isMuted={isMuted} style={preview?.url ? WITH_PREVIEW : undefined}>
      {preview?.url && <LinkPreviewCard linkPreview={preview} />}
      <MessageQuotes message={message} isOnColour={isMySide && !isMuted} />
      <TypedText text={mainText} mentioned={mentioned} hasLinks={isGroupMessages} />
      {isExpandTranslate && translations.length > 0 && (
        <OtherLanguage>
          <TypedText text={otherText} mentioned={mentioned} hasLinks={isGroupMessages} />
        </OtherLanguage>
      )}
    </Bubble>
  );
}
