import type { ComponentProps } from "react";
import { useGroupTraits } from "@/chat/contexts/GroupProvider";
import { isDrawn } from "@/chat/row/isDrawn";
import { MessageRow } from "@/chat/row/MessageRow";
import { RowBoundary } from "@/chat/row/RowBoundary";
import type { Message } from "@/database/records/Message";
import { styled } from "@/kit/theme/styled";
import { FOCUS_FRAME_WIDTH } from "@/kit/theme/tokens";
import type { MessageVirtualizer } from "./listLayout";
import { MessageSeparator } from "./MessageSeparator";

const Box = styled.div({
  display: "flex",
  flex: 1,
  flexDirection: "column",
  minHeight: 0,
  // Keeps the scroll bar beside the focus frame. Always there, so that a change of the focus does not rewrap the texts.
  marginInline: FOCUS_FRAME_WIDTH,
  overflowX: "hidden",
  overflowY: "auto",
  // The list keeps the scroll position itself, and the browser's scroll anchoring would be added to it.
  overflowAnchor: "none",
  // Otherwise a scroll bar that appears or disappears would rewrap the texts.
  scrollbarGutter: "stable",
  // The width of bubbles is given in `cqw`, relative to this box.
  containerType: "inline-size",
});

interface MessageScrollerProperties extends ComponentProps<"div"> {
  list: MessageVirtualizer;
  messages: readonly Message[];
  /** The message before the first one of `messages`. It is not shown. */
  messageBefore?: Message;
  lastReadNumber?: number;
  /** The edge at which messages are shown when they do not fill the box. */
  restsAt: "top" | "bottom";
  hasSeparators?: boolean;
  isGroupMessages?: boolean;
}

/** Draws the messages in and near view. */
export function MessageScroller({
  list,
  messages,
  messageBefore,
  lastReadNumber,
  restsAt,
  hasSeparators = true,
  isGroupMessages,
  ...box
}: MessageScrollerProperties) {
  const { groupType } = useGroupTraits();
  const marginTop = restsAt === "bottom" ? "auto" : undefined;

  function findDrawnBefore(index: number): Message | undefined {
    const before = messages[index - 1];
    return !before || isDrawn(before, groupType) ? before : findDrawnBefore(index - 1);
  }

  return (
    <Box role="region" tabIndex={0} {...box}>
      <ul style={{ position: "relative", flex: "none", height: list.getTotalSize(), marginTop }}>
        {list.getVirtualItems().map(({ key, index, start }) => {
          const message = messages[index];
          return (
            message && (
              <li
                key={key}
                ref={list.measureElement}
                data-index={index}
                data-message-number={message.message_id}
                // Not a transform: when a long history is loaded above, Chromium moves transformed rows without
                // painting them again, and the chat is blank. It happens on real displays only, so no test can find it.
                style={{ position: "absolute", top: start, width: "100%" }}
              >
                {hasSeparators && isDrawn(message, groupType) && (
                  <MessageSeparator
                    message={message}
                    previousMessage={findDrawnBefore(index) ?? messageBefore}
                    lastReadNumber={lastReadNumber}
                  />
                )}
                <RowBoundary message={message}>
                  <MessageRow message={message} isGroupMessages={isGroupMessages} />
                </RowBoundary>
              </li>
            )
          );
        })}
      </ul>
    </Box>
  );
}
