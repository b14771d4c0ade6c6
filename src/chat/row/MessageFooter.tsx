/*
 * Draws the small line under a bubble: the time, a mark for an edit, the progress or failure of
 * sending, and the button for unread members. MessageTimeLabel chooses between a planned date and
 * a plain time, and MessageFooter decides on the rest from the message's state and id. Sending and
 * failure are shown on the user's own side only.
 */
import type { Message } from "@/database/records/Message";
import { MessageState } from "@/database/records/MessageState";
import { MessageType } from "@/database/records/MessageType";
import { isWaiting } from "@/database/records/messageOrder";
import { formatLocalDateTime, formatTime } from "@/formats/dates/formatDate";
import { LoadingSpinner } from "@/kit/feedback/LoadingSpinner";
import { PencilIcon } from "@/kit/icons/PencilIcon";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { UnreadMembersButton } from "./UnreadMembersButton";

/**
 * One line of a fixed height, so that changing receipts and sending states move nothing. Only a send time with its date
 * may need a second line in a narrow chat.
 */
const Line = styled.div<{ $isMySide: boolean; $hasDate: boolean }>(({ theme, $isMySide, $hasDate }) => ({
  display: "flex",
  flexDirection: $isMySide ? "row-reverse" : "row",
  alignItems: "center",
  gap: Spacing.xls,
  height: $hasDate ? undefined : 16,
  marginTop: Spacing.xxxs,
  paddingInline: Spacing.xxs,
  color: `color-mix(in srgb, ${theme.color.text[80]} 58%, transparent)`,
  fontSize: 11,
  lineHeight: "16px",
  textAlign: $isMySide ? "right" : "left",
  whiteSpace: "nowrap",
}));

/**
 * As an inline block, these words move to the next line together when the date leaves too little
 * room.
 */
const Waiting = styled.span(({ theme }) => ({ display: "inline-block", color: theme.color.accents.primary }));

const Failure = styled.span(({ theme }) => ({ color: theme.color.accents.primary, fontWeight: 500 }));

/**
 * A planned message shows its date and time and may wrap; others show just the time of delivery.
 * After a failure the planned date stays, but the words about waiting go, as the footer then says
 * that the message was not sent.
 */
function MessageTimeLabel({ message, hasFailed }: { message: Message; hasFailed: boolean }) {
  const { t } = useTranslator();
  const { schedule_at } = message;
  return (
    <span style={{ whiteSpace: schedule_at ? "normal" : undefined }}>
      {schedule_at ? formatLocalDateTime(schedule_at) : formatTime(message.delivered_at)}
      {schedule_at && !hasFailed && (
        <>
          {" - "}
          <Waiting>{t("title_chat_message_schedule_waiting")}</Waiting>
        </>
      )}
    </span>
  );
}

interface MessageFooterProperties {
  id: string;
  message: Message;
  isMySide: boolean;
}

export function MessageFooter({ id, message, isMySide }: MessageFooterProperties) {
  const { t } = useTranslator();
  const { state } = message;
  // Keeps the spinner away from albums. It does not affect the failure text, which an album shows
  // too.
  const showsOwnProgress = message.type === MessageType.ALBUM;
  const hasFailed = isMySide && state === MessageState.STATE_FAILED;
  // The fixed height is given up under the same condition that lets the time label wrap,
  // schedule_at, so the two have to change together. On the user's own side the row is reversed,
  // which puts the time at the right edge and the rest to its left.
  return (
    <Line id={id} $isMySide={isMySide} $hasDate={Boolean(message.schedule_at)}>
      <MessageTimeLabel message={message} hasFailed={hasFailed} />
      {message.is_edited && !message.is_recalled && (
        <span role="img" aria-label={t("label_message_edited")} title={t("label_message_edited")}>
          <PencilIcon size={12} style={{ display: "block" }} />
        </span>
      )}
      {isMySide && state === MessageState.STATE_SENDING && !showsOwnProgress && <LoadingSpinner size={14} />}
      {hasFailed && <Failure>{t("title_message_not_sent")}</Failure>}
      {message.message_id > 0 && !isWaiting(message) && <UnreadMembersButton messageId={message.message_id} />}
    </Line>
  );
}
