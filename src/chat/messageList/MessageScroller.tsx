import type { ComponentProps } from "react";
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
  // Keeps the scroll bar from under the frame, also while there is none: the focus must not wrap the texts anew.
  marginInline: FOCUS_FRAME_WIDTH,
  overflowX: "hidden",
  overflowY: "auto",
  // The list keeps the place itself, and the browser's correction would come on top.
  overflowAnchor: "none",
  // A scroll bar that comes and goes would wrap the texts anew.
  scrollbarGutter: "stable",
  // Bubbles take their width from it, in `cqw`.
  containerType: "inline-size",
});

interface MessageScrollerProperties extends ComponentProps<"div"> {
  list: MessageVirtualizer;
  messages: readonly Message[];
  /** What stands before the first of `messages`, outside the list. */
  messageBefore?: Message;
  lastReadNumber?: number;
  /** Where messages stand that do not fill the box. */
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
  const marginTop = restsAt === "bottom" ? "auto" : undefined;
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
                // Not a transform: when a long history comes in above, Chromium moves such rows without painting them
                // again, and the chat is blank. It happens on a real screen only, where no test looks.
                style={{ position: "absolute", top: start, width: "100%" }}
              >
                {hasSeparators && (
                  <MessageSeparator
                    message={message}
                    previousMessage={messages[index - 1] ?? messageBefore}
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
