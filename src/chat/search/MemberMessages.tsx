/*
 * Shows the messages that one member has written in a group, with their number for screen readers.
 * The results wait until loading has ended.
 */
import { ChatBackground } from "@/chat/messageList/ChatBackground";
import { useMessagesByGroupId } from "@/database/hooks/useMessagesByGroupId";
import { LoadingView } from "@/kit/lists/LoadingView";
import { HitCount } from "./HitCount";
import { MessageSearchResults } from "./MessageSearchResults";
import { SearchScope } from "./SearchScope";

/** Must be inside the group's `ChatProviders`. */
export function MemberMessages({ groupId, userId }: { groupId: string; userId: string }) {
  // `HitCount` stays mounted through loading with an undefined count; were it drawn only with the
  // results, its number might go unread.
  const { messages, isLoading } = useMessagesByGroupId({ groupId, creator: userId });
  return (
    <ChatBackground>
      <HitCount count={isLoading ? undefined : messages.length} />
      {isLoading ? <LoadingView /> : <MessageSearchResults messages={messages} scope={SearchScope.MEMBER} />}
    </ChatBackground>
  );
}
