/*
 * Draws a note as a card: a header, counters for media, documents and links, then title, text and
 * link preview, each only when it applies. useExtendMessageData supplies the contents, and
 * chooseColors the colours for the kind of chat and the side. A click anywhere on the card ends in
 * openDetail, which opens the side panel unless the click has just finished a text selection.
 */
import type { MouseEvent } from "react";
import type { BubbleProperties } from "@/chat/bubbles/BubbleProperties";
import { LinkPreviewCard } from "@/chat/bubbles/text/LinkPreviewCard";
import { TypedText } from "@/chat/bubbles/text/TypedText";
import { useChatViewState } from "@/chat/contexts/ChatViewStateProvider";
import { useGroupTraits } from "@/chat/contexts/GroupProvider";
import { GroupType } from "@/database/records/GroupType";
import { DesktopOptionType } from "@/foundation/state/desktopSlice";
import { openSidePanel } from "@/foundation/state/openSidePanel";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import type { Theme } from "@/kit/theme/themes";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { getChatFontSize } from "@/messaging";
import { NoteCounters } from "./NoteCounters";
import { FriendHeader, NoteHeader } from "./noteHeaders";
import { useExtendMessageData } from "./useExtendMessageData";

/**
 * The relative position makes the card the frame that the Opener fills, and the hidden overflow
 * cuts the contents at the round corners.
 */
const Card = styled.div(({ theme }) => ({
  position: "relative",
  maxWidth: "100%",
  overflow: "hidden",
  border: `1px solid ${theme.color.interface[0]}`,
  borderRadius: Radius.md,
}));

/** Opens the note by keyboard. The card itself cannot be a button, because it contains links and selectable text. */
const Opener = styled.button({
  position: "absolute",
  inset: 0,
  borderRadius: "inherit",
  outlineColor: "currentColor",
  outlineOffset: -3,
  pointerEvents: "none",
});

const Part = styled.div({ display: "grid", gap: Spacing.xxs, padding: `${Spacing.xs}px ${Spacing.sm}px` });

const MEMO_PAPER = "#D7C5FC";

/**
 * The order decides: a memo looks the same on both sides, and being scheduled changes the colours
 * only on one's own side. The paper is the card's background, the ink its text, and the cell the
 * background of the counters.
 */
function chooseColors({ color }: Theme, isMemo: boolean, isMySide: boolean, isSchedule: boolean) {
  if (isMemo) return { paper: MEMO_PAPER, ink: color.text[100], cell: MEMO_PAPER };
  if (!isMySide) return { paper: color.interface[0], ink: color.text[100], cell: color.interface[20] };
  if (isSchedule) return { paper: "#F5F6F8", ink: color.text[60], cell: color.text[0] };
  return { paper: color.primary, ink: color.primaryContrast, cell: MEMO_PAPER };
}

/** A note as a card with its files, title and text. A press shows the whole note in the side panel. */
export function MessageExtend({ message, isMySide, isSchedule, isGroupMessages }: BubbleProperties) {
  const { t } = useTranslator();
  const theme = useTheme();
  const { groupType } = useGroupTraits();
  const fontSize = Math.round(getChatFontSize(useChatViewState().scaleValue, groupType));
  const { title, content, mediaData, fileData, linkData, isOwner } = useExtendMessageData(message);
  const { group_id: groupId, message_id: messageNumber } = message;
  const preview = message.content.webContent;
  // In this kind of chat the usual header is left out, and a FriendHeader names the creator only
  // if the note is not the user's own.
  const isMemo = groupType === GroupType.MYSELF_FOLDER;
  const { paper, ink, cell } = chooseColors(theme, isMemo, isMySide, isSchedule);
  // The line height follows the scaled size with 4 pixels on top: 15 gives "19px".
  const textSize = { fontSize, lineHeight: `${fontSize + 4}px` };
  const hasCounters = mediaData.length + fileData.length + linkData.length > 0;
  // All unsent notes have the number 0, so the panel could not find the right one.
  const opensDetail = isGroupMessages && messageNumber !== 0;

  // The Opener has no handler of its own. Its click by keyboard bubbles up to the card, so
  // currentTarget is the card in both cases.
  function openDetail({ currentTarget: card, detail: clickCount }: MouseEvent<HTMLElement>): void {
    const selection = getSelection();
    // Releasing the mouse after selecting text also counts as a click, and opening the panel then
    // would disturb the selection. A click by keyboard has a count of 0 and therefore opens the
    // note even while text is selected. A selection that began outside this card does not hold the
    // click back.
    const endsSelecting = clickCount > 0 && selection?.isCollapsed === false && card.contains(selection.anchorNode);
    // Without a group id there is no chat whose panel could open, so the press does nothing.
    if (groupId && !endsSelecting) openSidePanel(groupId, DesktopOptionType.EXTEND_MESSAGE, messageNumber);
  }

  // Counters or a link preview give the card a minimum width, because a short text alone would
  // leave them too narrow. In a memo the counters have the same colour as the paper, so a border
  // separates them from the text below.
  return (
    <Card
      style={{
        minWidth: hasCounters || preview?.url ? "min(300px, 60cqw)" : undefined,
        backgroundColor: paper,
        color: ink,
        cursor: opensDetail ? "pointer" : undefined,
      }}
      onClick={opensDetail ? openDetail : undefined}
    >
      {opensDetail && <Opener aria-label={t("title_extend_message_view_detail")} />}
      {!isMemo && <NoteHeader isSchedule={isSchedule} textSize={textSize} />}
      {isMemo && !isOwner && <FriendHeader creatorId={message.creator_id} textSize={textSize} />}
      {hasCounters && (
        <NoteCounters
          media={mediaData}
          documentCount={fileData.length}
          linkCount={linkData.length}
          cellStyle={{ backgroundColor: cell, color: isSchedule ? theme.color.text[60] : theme.color.primary }}
        />
      )}
      {(title || content) && (
        <Part style={isMemo && hasCounters ? { borderTop: `1px solid ${theme.color.interface[0]}` } : undefined}>
          {title && <TypedText text={title} hasLinks={false} isBold style={textSize} />}
          {content && <TypedText text={content} hasLinks={isGroupMessages} style={textSize} />}
        </Part>
      )}
      {preview?.url && (
        <Part style={{ paddingBlock: `${Spacing.xxs}px ${Spacing.sm}px` }}>
          <LinkPreviewCard linkPreview={preview} />
        </Part>
      )}
    </Card>
  );
}
