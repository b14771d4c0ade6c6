import { memo } from "react";
import { ChatProviders } from "@/chat/contexts/ChatProviders";
import { GroupChatView } from "./GroupChatView";

interface ChatScreenProperties {
  groupId: string;
  /** Its window is the one that has the keyboard. */
  isFocus: boolean;
  /** Its host carries a side panel, to which the header's tabs lead. */
  hasPanel?: boolean;
}

/** The conversation of one group. */
export const ChatScreen = memo(({ groupId, isFocus, hasPanel = false }: ChatScreenProperties) => (
  <ChatProviders groupId={groupId} isFocus={isFocus}>
    <GroupChatView hasPanel={hasPanel} />
  </ChatProviders>
));
