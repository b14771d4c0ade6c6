import { useChatContext } from "@/chat/contexts/ChatProvider";
import { useGroupContext } from "@/chat/contexts/GroupProvider";
import { LateLoadingView } from "@/kit/lists/LateLoadingView";
import { useIsCaughtUp } from "@/messaging";

/** Mounted while the list is empty. A chat whose messages have yet to be fetched must not look like one without any. */
export function AwaitedMessages() {
  const isCaughtUp = useIsCaughtUp(useChatContext().groupId);
  const hasAny = Boolean(useGroupContext().group?.current_message_id);
  return hasAny && !isCaughtUp && <LateLoadingView />;
}
