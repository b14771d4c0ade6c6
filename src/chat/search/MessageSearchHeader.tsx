/*
 * Shows the results of a search within one group, under a header that ends the search. The group
 * comes from the chat store, the word, day and member from the desktop slice. A chosen member
 * leads to that member's messages; otherwise the messages of the group are observed through a
 * filter made of word and day. All results lie behind a check of the chat's lock, and a locked
 * chat ends the search.
 */
import { type ReactNode, useEffect, useEffectEvent, useMemo } from "react";
import { ChatProviders } from "@/chat/contexts/ChatProviders";
import { useGroupContext } from "@/chat/contexts/GroupProvider";
import { MessageRequests } from "@/chat/input/MessageRequests";
import { useIsLocked } from "@/chat/lock/lockViews";
import { ChatBackground } from "@/chat/messageList/ChatBackground";
import { useObserved } from "@/database/hooks/useObserved";
import { observeMessages } from "@/database/observation/observations";
import type { Message } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";
import { isMessageListed } from "@/database/records/messageOrder";
import { dateValue } from "@/formats/dates/dateValue";
import {
  endMessageSearch,
  selectFilterDate,
  selectFilterUserId,
  selectSearchKeyWord,
} from "@/foundation/state/desktopSlice";
import { useAppDispatch, useAppSelector } from "@/foundation/state/storeHooks";
import { MyHeader } from "@/kit/headers/MyHeader";
import { FillView } from "@/kit/layout/views";
import { LoadingView } from "@/kit/lists/LoadingView";
import { useTranslator } from "@/locales/translator";
import { useChatStore } from "@/messaging";
import { HitCount } from "./HitCount";
import { MemberMessages } from "./MemberMessages";
import { MessageSearchResults } from "./MessageSearchResults";
import { SearchScope } from "./SearchScope";

/** Only text messages are searched, not captions or file names. */
export const isSearchHit = (message: Message, keyWord: string): boolean =>
  message.type === MessageType.TEXT &&
  !message.is_recalled &&
  isMessageListed(message) &&
  (message.content?.message?.toLowerCase().includes(keyWord.toLowerCase()) ?? false);

/** `keyWord` or `day` may be empty. The day of a scheduled message is that of its delivery. */
export const isSearchResult = (message: Message, keyWord: string, day: string): boolean =>
  (keyWord ? isSearchHit(message, keyWord) : isMessageListed(message)) &&
  (!day || (Boolean(message.delivered_at) && dateValue(day).isSame(message.delivered_at, "day")));

/**
 * The results for a word, a day or both. The list is live: a message that arrives or changes is
 * tested by the same filter.
 */
function Hits({ groupId, keyWord }: { groupId: string; keyWord: string }) {
  const day = useAppSelector(selectFilterDate);
  // The filter holds the word and the day it was created with, so both are dependencies; left out,
  // the list would go on showing an earlier search. The memo also keeps one observation between
  // renders while nothing has changed. Until there is a first result `messages` is undefined,
  // which means loading, whereas an empty array means nothing found.
  const messages = useObserved(
    useMemo(
      () => observeMessages(groupId, (message) => isSearchResult(message, keyWord, day)),
      [groupId, keyWord, day],
    ),
  );
  return (
    <>
      <HitCount count={messages?.length} />
      {messages ? <MessageSearchResults messages={messages} scope={SearchScope.IN_CHAT} /> : <LoadingView />}
    </>
  );
}

/** Shows nothing until it is known that the chat is not locked. */
function UnlessLocked({ onLocked, children }: { onLocked(): void; children: ReactNode }) {
  const { isLoading } = useGroupContext();
  const isLocked = useIsLocked();
  // `finish` is a new function at each render of the header. As an effect event it can be called
  // in its latest form without being a dependency, so the effect runs for a change of the lock
  // only.
  const reportLock = useEffectEvent(onLocked);
  // In an effect, because ending the search changes the store, which must not happen during
  // rendering.
  useEffect(() => {
    if (isLocked) reportLock();
  }, [isLocked]);
  // The children are not mounted while the group is loading or the chat is locked, so they do not
  // start to read messages either. After a lock is reported, the loading view stays until the
  // search has been closed.
  return isLoading || isLocked ? <LoadingView /> : children;
}

/** Replaces the chat list while there is a search text or a chosen member. */
export function MessageSearchHeader() {
  const { t } = useTranslator();
  const dispatch = useAppDispatch();
  const groupId = useChatStore((state) => state.groupIdSearch);
  const keyWord = useAppSelector(selectSearchKeyWord);
  const userId = useAppSelector(selectFilterUserId);
  // When the group is not among the selected ones, this view mounts `MessageRequests` itself, with
  // a callback that does nothing.
  const isOpen = useChatStore(({ selectedGroups }) => groupId !== undefined && selectedGroups.includes(groupId));
  // Used both by the button in the header and by the lock.
  const finish = () => dispatch(endMessageSearch());

  // The member takes precedence over the word when both are set. The `key` mounts the view afresh
  // for another member, so no state of the former one is carried over. The providers surround the
  // lock check as well as the results, since `UnlessLocked` reads the group context.
  return (
    <FillView>
      <MyHeader
        hideLeftComponent
        isTitleAtStart
        title={t("title_chat_search_header_search_result")}
        rightText={t("title_chat_search_header_done")}
        onRightPress={finish}
      />
      <ChatBackground>
        {groupId && (
          <ChatProviders groupId={groupId} searchKey={keyWord}>
            {!isOpen && <MessageRequests groupId={groupId} onRequest={() => {}} />}
            <UnlessLocked onLocked={finish}>
              {userId ? (
                <MemberMessages key={userId} groupId={groupId} userId={userId} />
              ) : (
                <Hits groupId={groupId} keyWord={keyWord} />
              )}
            </UnlessLocked>
          </ChatProviders>
        )}
      </ChatBackground>
    </FillView>
  );
}
