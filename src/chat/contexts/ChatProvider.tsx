import { type ReactNode, type RefObject, useMemo } from "react";
import { appStore } from "@/foundation/state/appStore";
import { setUserId } from "@/foundation/state/desktopSlice";
import { getChatStore } from "@/messaging";
import { createChatContext } from "./createChatContext";

interface ChatListHandle {
  scrollToBottom(): void;
}

interface PreviousReadingButtonHandle {
  /** Shows the button that leads back to the message with that number. */
  show(previousReadingId: number): void;
}

interface ChatContextValue {
  groupId: string;
  /** Loads the newest page first, if it is not the one shown. */
  scrollToBottom(): void;
  /** Shows that member's messages in place of the chat list. */
  openProfile(userId: string | null | undefined): void;
  chatListRef: RefObject<ChatListHandle | null>;
  previousReadingButtonRef: RefObject<PreviousReadingButtonHandle | null>;
}

const [ChatContext, useChatContext] = createChatContext<ChatContextValue>();

export { useChatContext };

function createValue(groupId: string): ChatContextValue {
  const chatListRef: ChatContextValue["chatListRef"] = { current: null };
  return {
    groupId,
    chatListRef,
    previousReadingButtonRef: { current: null },
    scrollToBottom: () => chatListRef.current?.scrollToBottom(),
    openProfile(userId) {
      if (!userId) return;
      getChatStore().setSelectedGroupIdSearch(groupId);
      appStore.dispatch(setUserId(userId));
    },
  };
}

/** The context's value never changes, so reading it redraws no view. */
export function ChatProvider({ groupId, children }: { groupId: string; children: ReactNode }) {
  return <ChatContext value={useMemo(() => createValue(groupId), [groupId])}>{children}</ChatContext>;
}
