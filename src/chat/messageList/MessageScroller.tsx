import type { ComponentProps, KeyboardEvent, RefObject } from "react";
import { useGroupTraits } from "@/chat/contexts/GroupProvider";
import { isDrawn } from "@/chat/row/isDrawn";
import { MessageRow } from "@/chat/row/MessageRow";
import { RowBoundary } from "@/chat/row/RowBoundary";
import { enterInView } from "@/chat/row/walkMessages";
import type { Message } from "@/database/records/Message";
import { styled } from "@/kit/theme/styled";
import { FOCUS_FRAME_WIDTH } from "@/kit/theme/tokens";
import type { MessageVirtualizer } from "./listLayout";
import { MessageSeparator } from "./MessageSeparator";
import { isSelectAll, useCopying } from "./useCopying";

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
  // The width of bubbles is given in `cqw`, relative to this box.
  containerType: "inline-size",
});

interface MessageScrollerProperties extends ComponentProps<"div"> {
  ref: RefObject<HTMLDivElement | null>;
  list: MessageVirtualizer;
  messages: readonly Message[];
  /** The message before the first one of `messages`. It is not shown. */
  messageBefore?: Message;
  /** If the chat has other messages, too: reads those between two of them, or from its beginning or to its end. */
  readMessages?(first?: Message, last?: Message): Promise<readonly Message[]>;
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
  readMessages,
  lastReadNumber,
  restsAt,
  hasSeparators = true,
  isGroupMessages,
  onKeyDown,
  ...box
}: MessageScrollerProperties) {
  const { groupType } = useGroupTraits();
  const marginTop = restsAt === "bottom" ? "auto" : undefined;
  const { onCopy, selectAll } = useCopying(box.ref, messages, readMessages);

  function findDrawnBefore(index: number): Message | undefined {
    const before = messages[index - 1];
    return !before || isDrawn(before, groupType) ? before : findDrawnBefore(index - 1);
  }

  function obeyKey(event: KeyboardEvent<HTMLDivElement>) {
    onKeyDown?.(event);
    if (!isSelectAll(event)) return;
    event.preventDefault();
    selectAll();
  }

  return (
    <Box
      role="region"
      tabIndex={0}
      {...box}
      onCopy={onCopy}
      onKeyDown={obeyKey}
      onFocus={(event) => enterInView(event, list.scrollOffset ?? 0)}
    >
      <ul style={{ position: "relative", flex: "none", height: list.getTotalSize(), marginTop }}>
        {list.getVirtualItems().map(({ key, index, start }) => {
          const message = messages[index];
          return (
            message && (
              <li
                key={key}
                ref={list.measureElement}
                aria-setsize={readMessages ? -1 : messages.length}
                aria-posinset={readMessages ? undefined : index + 1}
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
