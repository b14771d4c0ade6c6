import { memo } from "react";
import { ChatProviders } from "@/chat/contexts/ChatProviders";
import { GroupChatView } from "./GroupChatView";

interface ChatScreenProperties {
  groupId: string;
  /** Whether this is the chat window that has the focus. */
  isFocus: boolean;
  /** Whether there is a side panel, which the header's tabs can open. */
  hasPanel?: boolean;
}

/** The conversation of one group. */
export const ChatScreen = memo(({ groupId, isFocus, hasPanel = false }: ChatScreenProperties) => (
  <ChatProviders groupId={groupId} isFocus={isFocus}>
    <GroupChatView hasPanel={hasPanel} />
  </ChatProviders>
));
