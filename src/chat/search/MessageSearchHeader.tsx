import { type ReactNode, useEffect, useEffectEvent, useMemo } from "react";
import { ChatProviders } from "@/chat/contexts/ChatProviders";
import { useGroupContext } from "@/chat/contexts/GroupProvider";
import { useIsLocked } from "@/chat/lock/lockViews";
import { ChatBackground } from "@/chat/messageList/ChatBackground";
import { useObserved } from "@/database/hooks/useObserved";
import { observeMessages } from "@/database/observation/observations";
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
import { isSearchResult } from "./isSearchHit";
import { MemberMessages } from "./MemberMessages";
import { MessageSearchResults } from "./MessageSearchResults";
import { SearchScope } from "./SearchScope";

function Hits({ groupId, keyWord }: { groupId: string; keyWord: string }) {
  const day = useAppSelector(selectFilterDate);
  const messages = useObserved(
    useMemo(
      () => observeMessages(groupId, (message) => isSearchResult(message, keyWord, day)),
      [groupId, keyWord, day],
    ),
  );
  return messages ? <MessageSearchResults messages={messages} scope={SearchScope.IN_CHAT} /> : <LoadingView />;
}

/** Shows nothing before it is known that the chat is open to be read. */
function UnlessLocked({ onLocked, children }: { onLocked(): void; children: ReactNode }) {
  const { isLoading } = useGroupContext();
  const isLocked = useIsLocked();
  const reportLock = useEffectEvent(onLocked);
  useEffect(() => {
    if (isLocked) reportLock();
  }, [isLocked]);
  return isLoading || isLocked ? <LoadingView /> : children;
}

/** Stands in place of the chat list while a key word or a member is chosen. */
export function MessageSearchHeader() {
  const { t } = useTranslator();
  const dispatch = useAppDispatch();
  const groupId = useChatStore((state) => state.groupIdSearch);
  const keyWord = useAppSelector(selectSearchKeyWord);
  const userId = useAppSelector(selectFilterUserId);
  const finish = () => dispatch(endMessageSearch());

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
