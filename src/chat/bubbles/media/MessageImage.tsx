/*
 * Draws the pictures and videos of a message as a grid. layOutCells gives each file its row length
 * and shape, MessageImageCell draws it, and a press hands the message and the file's position to
 * previewChatMedia. After a failed sending, the names and sizes are listed below the cells. A
 * message that quotes another gets a bubble around the quote and the grid.
 */
import { Bubble } from "@/chat/bubbles/Bubble";
import type { BubbleProperties } from "@/chat/bubbles/BubbleProperties";
import { MOST_DRAWN_ITEMS } from "@/chat/bubbles/mostDrawnItems";
import { MessageQuotes } from "@/chat/bubbles/quote/MessageQuotes";
import { MessageState } from "@/database/records/MessageState";
import { styled } from "@/kit/theme/styled";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { layOutCells } from "./cellLayout";
import { FileLine } from "./FileLine";
import { GRID_COLUMNS, MessageImageCell } from "./MessageImageCell";
import { previewChatMedia } from "./previewChatMedia";

const ROW_WIDTH = 180;

const MessageImageRow = styled.div({
  display: "grid",
  gridTemplateColumns: `repeat(${GRID_COLUMNS}, 1fr)`,
  gap: Spacing.xxs,
  width: ROW_WIDTH,
  maxWidth: "100%",
});

/**
 * Spans all the columns, so the list gets a row of its own under the cells.
 */
const FailedFiles = styled.div(({ theme }) => ({
  gridColumn: "1 / -1",
  minWidth: 0,
  padding: `${Spacing.xxs}px ${Spacing.xs}px`,
  borderRadius: Radius.md,
  color: theme.color.text[80],
  backgroundColor: theme.color.interface[0],
}));

/**
 * Adds the padding of both sides to the width of the grid inside.
 */
const AROUND_ANSWER = { width: ROW_WIDTH + 2 * Spacing.xs, maxWidth: "100%", padding: Spacing.xs };

export function MessageImage({ message, isMySide, isSchedule, isGroupMessages }: BubbleProperties) {
  const { content, state } = message;
  // Cut from the end only, so a cell's position is still the file's index in the message, by which
  // collectMedia finds the pressed file.
  const files = content?.files?.slice(0, MOST_DRAWN_ITEMS) ?? [];

  // A file counts as uploading until it has a url, so the veils can go one by one while the
  // message is still being sent.
  const grid = (
    <MessageImageRow>
      {layOutCells(files).map((cell, position) => (
        <MessageImageCell
          // biome-ignore lint/suspicious/noArrayIndexKey: a file gets another id at its upload, and must keep its cell
          key={position}
          {...cell}
          isUploading={state === MessageState.STATE_SENDING && !cell.file.url}
          onPress={isGroupMessages ? () => void previewChatMedia(message, position) : undefined}
        />
      ))}
      {state === MessageState.STATE_FAILED && (
        <FailedFiles>
          {files.map((file) => (
            <FileLine key={file.id} file={file} />
          ))}
        </FailedFiles>
      )}
    </MessageImageRow>
  );
  // Either id is enough to show that the message quotes another one.
  if (!(content?.quoteMessage?.message_id || content?.quoteId)) return grid;
  return (
    <Bubble $isMySide={isMySide} $isMuted={isSchedule} style={AROUND_ANSWER}>
      <MessageQuotes message={message} isOnColour={isMySide && !isSchedule} />
      {grid}
    </Bubble>
  );
}
