/*
 * Draws what stands between two messages of a list: an unread line, a day line, both or neither.
 * The functions from `separators` decide this from the message, the one before it and the last
 * read number, and the components here only lay out the result. Where both are due, the unread
 * line stands above the day.
 */
import { memo } from "react";
import type { Message } from "@/database/records/Message";
import { useClock } from "@/foundation/hooks/useClock";
import { styled } from "@/kit/theme/styled";
import { FontSize, HOVER_TINT, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { getDayLabel, getSeparatorDate, isFirstUnread } from "./separators";

const Line = styled.div({
  display: "flex",
  alignItems: "center",
  gap: Spacing.xs,
  padding: `${Spacing.xsm}px ${Spacing.md}px`,
  fontSize: FontSize.xs,
  lineHeight: "16px",
});

/**
 * One stands on each side of a text and takes half of the free width, which keeps the text
 * centred.
 */
const Rule = styled.span({ flex: 1, height: 1, backgroundColor: "currentColor", opacity: 0.15 });

const Pill = styled.span({
  padding: `${Spacing.xxs}px ${Spacing.sm}px`,
  borderRadius: 12,
  backgroundColor: HOVER_TINT,
});

const ReadLine = styled(Line, ({ theme }) => ({ color: theme.color.primary, fontWeight: 500 }));

function DateSeparator({ date }: { date: Date }) {
  const { t } = useTranslator();
  return (
    <Line>
      <Rule />
      <Pill>{useClock(() => getDayLabel(date, t))}</Pill>
      <Rule />
    </Line>
  );
}

function LastReadLine() {
  const { t } = useTranslator();
  return (
    <ReadLine>
      <Rule style={{ opacity: 0.5 }} />
      {t("title_chat_section_unread")}
      <Rule style={{ opacity: 0.5 }} />
    </ReadLine>
  );
}

interface MessageSeparatorProperties {
  message: Message;
  /**
   * Not always the direct neighbour: `MessageScroller` skips messages that are not drawn, and at
   * the top falls back to the loaded one it does not show.
   */
  previousMessage: Message | undefined;
  lastReadNumber: number | undefined;
}

export const MessageSeparator = memo(({ message, previousMessage, lastReadNumber }: MessageSeparatorProperties) => {
  const date = getSeparatorDate(message, previousMessage);
  return (
    <>
      {isFirstUnread(message, previousMessage, lastReadNumber) && <LastReadLine />}
      {date && <DateSeparator date={date} />}
    </>
  );
});
