/*
 * Shows what a search within one chat finds, under a header whose button ends the search. The
 * chat's id comes from the chat store, the key word and the member's id from Redux. A chosen
 * member wins over a key word: that member's messages are loaded, while otherwise the chat's
 * messages are observed through the key word filter. Both paths show a loading view first and then
 * hand their messages to the same result list.
 */
import { useMemo } from "react";
import { useDispatch, useSelector } from "react-redux";
import { ChatBackground } from "@/chat/messageList/ChatBackground";
import { useMessagesByGroupId } from "@/database/hooks/useMessagesByGroupId";
import { useObserved } from "@/database/hooks/useObserved";
import { observeMessages } from "@/database/observation/observations";
import { selectFilterUserId, selectSearchKeyWord, setSearchKeyWord, setUserId } from "@/foundation/state/desktopSlice";
import { MyHeader } from "@/kit/headers/MyHeader";
import { FillView } from "@/kit/layout/views";
import { LoadingView } from "@/kit/lists/LoadingView";
import { useTranslator } from "@/locales/translator";
import { ChatProviders, useChatStore } from "@/messaging";
import { isSearchHit } from "./isSearchHit";
import { MessageSearchResults } from "./MessageSearchResults";

function Hits({ groupId, keyWord }: { groupId: string; keyWord: string }) {
  // The memo keeps one observation until the chat or the key word changes; without it, each render
  // would pass a different one to the hook.
  const messages = useObserved(
    useMemo(() => observeMessages(groupId, (message) => isSearchHit(message, keyWord)), [groupId, keyWord]),
  );
  // An empty array is truthy, so a search without hits reaches the result list and its empty view
  // instead of loading forever.
  return messages ? <MessageSearchResults messages={messages} /> : <LoadingView />;
}

function MemberMessages({ groupId, userId }: { groupId: string; userId: string }) {
  const { messages, isLoading } = useMessagesByGroupId({ groupId, creator: userId });
  return isLoading ? <LoadingView /> : <MessageSearchResults messages={messages} isOfMember />;
}

/** Stands in place of the chat list while a key word or a member is chosen. */
export function MessageSearchPane() {
  const { t } = useTranslator();
  const dispatch = useDispatch();
  const groupId = useChatStore((state) => state.groupIdSearch);
  const keyWord = useSelector(selectSearchKeyWord);
  const userId = useSelector(selectFilterUserId);

  // Clears the member along with the key word, because a member left behind would still decide
  // what is listed.
  function finish() {
    dispatch(setSearchKeyWord(""));
    dispatch(setUserId(""));
  }

  // The key remounts the member's list when another member is chosen, so its scroll state starts
  // anew. Without a groupId, only the header and the background are drawn.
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
            {userId ? (
              <MemberMessages key={userId} groupId={groupId} userId={userId} />
            ) : (
              <Hits groupId={groupId} keyWord={keyWord} />
            )}
          </ChatProviders>
        )}
      </ChatBackground>
    </FillView>
  );
}
