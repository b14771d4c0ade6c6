import {
  type KeyboardEvent,
  memo,
  use,
  useCallback,
  useImperativeHandle,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from "react";
import { useChatContext } from "@/chat/contexts/ChatProvider";
import { useGroupContext } from "@/chat/contexts/GroupProvider";
import { useObserved } from "@/database/hooks/useObserved";
import type { ChatPage } from "@/database/observation/ChatPage";
import type { Message } from "@/database/records/Message";
import { getListedMessages } from "@/database/repositories/messageQueries";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { format } from "@/foundation/format";
import { FillView } from "@/kit/layout/views";
import { LateLoadingView } from "@/kit/lists/LateLoadingView";
import { useTranslator } from "@/locales/translator";
import { useIsCaughtUp } from "@/messaging";
import { ChatAnnouncer } from "./ChatAnnouncer";
import { DownButtonComponent } from "./DownButtonComponent";
import { getKeptPlace } from "./keptPlaces";
import { MessageScroller } from "./MessageScroller";
import { MessageFocusContext, useJumpToFocus } from "./messageFocus";
import { PreviousReadingButtonComponent } from "./PreviousReadingButtonComponent";
import { SeenMarker } from "./SeenMarker";
import { MessageSearchBar, type MessageSearchBarHandle } from "./searchBar/MessageSearchBar";
import { useMessageJumps } from "./useMessageJumps";
import { type Destination, useMessageScroll } from "./useMessageScroll";
import { useWithEntered } from "./useWithEntered";

interface MessageListProperties {
  page: ChatPage;
  chatName: string;
  /** The number of the last read message, if there are newer ones. */
  lastReadNumber: number | undefined;
  isScrollable: boolean;
}

const NO_MESSAGES: readonly Message[] = [];

/** Shown while the list is empty, so that a chat whose messages are still being fetched does not look empty. */
function AwaitedMessages() {
  const isCaughtUp = useIsCaughtUp(useChatContext().groupId);
  const hasAny = Boolean(useGroupContext().group?.current_message_id);
  return hasAny && !isCaughtUp && <LateLoadingView />;
}

/** Mount it only after the page's first read. */
export const MessageList = memo(({ page, chatName, lastReadNumber, isScrollable }: MessageListProperties) => {
  const { t } = useTranslator();
  const { groupId, chatListRef } = useChatContext();
  const { focusMessage } = use(MessageFocusContext);
  const scroller = useRef<HTMLDivElement>(null);
  const searchBar = useRef<MessageSearchBarHandle>(null);
  const [missedAfter, setMissedAfter] = useState<number>();

  // The first loaded message is not shown. It only tells whether the second one begins a day, so that no date line
  // disappears when older messages are loaded.
  const held = useObserved(page) ?? NO_MESSAGES;
  const messageBefore = page.atOldest || held.length < 2 ? undefined : held[0];
  const stored = useMemo(() => (messageBefore ? held.slice(1) : held), [held, messageBefore]);
  const messages = useWithEntered(page, stored);

  const firstUnread: Destination | undefined =
    lastReadNumber !== undefined && messages.some((message) => message.message_id > lastReadNumber)
      ? { messageNumber: lastReadNumber + 1, align: "start" }
      : undefined;
  const keptPlace = getKeptPlace(groupId, lastReadNumber);
  const { list, goTo, isAtBottom, isAboveEnd, isPlaced, hasChosenPlace } = useMessageScroll(
    page,
    messages,
    scroller,
    focusMessage
      ? { messageNumber: focusMessage, align: "center" }
      : ((keptPlace && { ...keptPlace, align: "start" }) ?? firstUnread ?? "bottom"),
  );

  // Unread messages may still be on their way from the service. Jump to them later, unless the user has scrolled. A
  // chat of which nothing was stored is fetched from its newest message on, without gaps.
  const [wasEmpty] = useState(messages.length === 0);
  const isCaughtUp = useIsCaughtUp(groupId);
  const hasAllUnread =
    firstUnread !== undefined && (isCaughtUp || (wasEmpty && (messages[0]?.message_id ?? 0) <= (lastReadNumber ?? 0)));
  const awaitsUnread = useRef(!hasAllUnread && !focusMessage && !keptPlace);
  useLayoutEffect(() => {
    if (!awaitsUnread.current || !hasAllUnread) return;
    awaitsUnread.current = false;
    if (!hasChosenPlace()) goTo(firstUnread);
  });

  const goToNewest = useCallback(() => {
    searchBar.current?.resetDate();
    goTo("bottom");
  }, [goTo]);
  useImperativeHandle(chatListRef, () => ({ scrollToBottom: goToNewest }), [goToNewest]);
  useEventListener(AppEvent.MESSAGE_SUBMITTED, (notice) => notice.groupId === groupId && goToNewest());
  useMessageJumps(groupId, goTo, (messageId) =>
    list.getVirtualItems().some(({ index }) => messages[index]?.message_id === messageId),
  );
  useJumpToFocus(groupId);

  /** What fits into the view at the bottom is simply read there, and who has just written stays there. */
  function goToMissed(lastNumber: number) {
    const isWrittenHere = ({ row_key }: Message) => row_key !== null;
    if (messages.some((message) => message.message_id > lastNumber && isWrittenHere(message))) return;
    const first = messages.findIndex((message) => message.message_id > lastNumber);
    const height = list.getTotalSize() - (list.measurementsCache[first]?.start ?? 0);
    if (page.atNewest && height <= (scroller.current?.clientHeight ?? 0)) return;
    setMissedAfter(lastNumber);
    goTo({ messageNumber: lastNumber + 1, align: "start" });
  }

  useEventListener(AppEvent.SCROLL_TO_UNREAD, ({ lastReadNumber: lastNumber, ...notice }) => {
    if (notice.groupId !== groupId) return;
    // Who is in the middle of what is unread goes on there.
    const topNumber = messages[list.range?.startIndex ?? 0]?.message_id ?? 0;
    if (isAboveEnd && lastNumber !== undefined && topNumber > lastNumber) return;
    goToNewest();
    if (lastNumber !== undefined) goToMissed(lastNumber);
  });

  /** A pressed button that is about to be hidden would lose the focus. */
  const takeFocus = () => scroller.current?.focus();

  function goDown() {
    goToNewest();
    takeFocus();
  }

  /** By itself, the browser would only scroll to the edge of the loaded pages. */
  function goToEdge(event: KeyboardEvent) {
    if (event.key === "End") goDown();
    else if (event.key === "Home") goTo({ messageNumber: 1, align: "start" });
    else return;
    event.preventDefault();
  }

  return (
    <>
      <MessageSearchBar ref={searchBar} hasMessages={(messages[0]?.message_id ?? 0) > 0} onGoTo={goTo} />
      <FillView style={{ position: "relative" }}>
        <MessageScroller
          ref={scroller}
          aria-label={format(t("label_chat_messages"), chatName)}
          restsAt="bottom"
          style={{ opacity: isPlaced ? undefined : 0, overflowY: isScrollable ? "auto" : "hidden" }}
          onKeyDown={isScrollable ? goToEdge : undefined}
          readMessages={
            page.atOldest && page.atNewest ? undefined : (first, last) => getListedMessages(groupId, first, last)
          }
          lastReadNumber={missedAfter ?? lastReadNumber}
          {...{ list, messages, messageBefore }}
        />
        {messages.length === 0 && <AwaitedMessages />}
        <PreviousReadingButtonComponent isAtBottom={isAtBottom} onPress={takeFocus} />
        <DownButtonComponent isShown={isAboveEnd} onPress={goDown} />
        {isAtBottom && <SeenMarker onMissed={goToMissed} />}
        <ChatAnnouncer />
      </FillView>
    </>
  );
});
