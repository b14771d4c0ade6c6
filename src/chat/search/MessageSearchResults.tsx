/*
 * Draws found messages as a virtualized list with the newest at the top, or an empty view when
 * there are none. The scroll position feeds `isAtTop`, which picks the edge that the virtualizer
 * holds on to when messages arrive. The list also registers itself in the chat context, so that
 * code outside can scroll it.
 */
import { useVirtualizer } from "@tanstack/react-virtual";
import { useCallback, useImperativeHandle, useRef, useState } from "react";
import { useChatContext } from "@/chat/contexts/ChatProvider";
import { keepsReaderInPlace, LIST_LAYOUT, type MessageVirtualizer } from "@/chat/messageList/listLayout";
import { MessageScroller } from "@/chat/messageList/MessageScroller";
import type { Message } from "@/database/records/Message";
import { getMessageKey } from "@/database/records/messageOrder";
import { EmptyType } from "@/kit/empty/EmptyType";
import { MyEmptyView } from "@/kit/empty/MyEmptyView";
import { useTranslator } from "@/locales/translator";
import { SearchScope } from "./SearchScope";

/** In pixels. Within this distance of the top, the list scrolls to new hits; further down, it stays in place. */
const TOP_DISTANCE = 10;

interface MessageSearchResultsProperties {
  /** Newest first. */
  messages: readonly Message[];
  /** A member's messages are grouped by day, search hits are not. */
  scope: SearchScope;
}

export function MessageSearchResults({ messages, scope }: MessageSearchResultsProperties) {
  const { t } = useTranslator();
  const { chatListRef } = useChatContext();
  const isOfMember = scope === SearchScope.MEMBER;
  const scroller = useRef<HTMLDivElement>(null);
  // Starts as true because the list opens at its top, where the newest message is.
  const [isAtTop, setIsAtTop] = useState(true);

  // Keys come from the messages, not from their positions: a new hit at index 0 shifts the others,
  // and their measured heights must move with them. The callback keeps its identity until the
  // messages change, so the virtualizer need not rebuild its measurements on each render.
  const list: MessageVirtualizer = useVirtualizer({
    ...LIST_LAYOUT,
    count: messages.length,
    getItemKey: useCallback((index: number) => (messages[index] ? getMessageKey(messages[index]) : index), [messages]),
    getScrollElement: () => scroller.current,
    anchorTo: isAtTop ? "start" : "end",
  });
  list.shouldAdjustScrollPositionOnItemSizeChange = keepsReaderInPlace;

  // The order is reversed compared with a chat, so the "bottom" with the newest message is offset
  // 0 here.
  useImperativeHandle(chatListRef, () => ({ scrollToBottom: () => list.scrollToOffset(0) }), [list]);

  // This return has to stay below the hooks, which must run in the same order whether or not there
  // are messages.
  if (messages.length === 0) return <MyEmptyView type={EmptyType.SEARCH_RESULT} />;
  // A scrollTop of 10 still counts as the top, 11 does not. Scrolling on within the same side sets
  // an equal boolean, which gives React nothing new to draw.
  return (
    <MessageScroller
      ref={scroller}
      aria-label={t("title_chat_search_header_search_result")}
      restsAt="top"
      hasSeparators={isOfMember}
      isGroupMessages={!isOfMember}
      list={list}
      messages={messages}
      onScroll={(event) => setIsAtTop(event.currentTarget.scrollTop <= TOP_DISTANCE)}
    />
  );
}
