import { memo } from "react";
import { ChatProviders } from "@/messaging";
import { GroupChatView } from "./GroupChatView";

/** The conversation of one group. `isFocus`: its window is the one that has the keyboard. */
export const ChatScreen = memo(({ groupId, isFocus }: { groupId: string; isFocus: boolean }) => (
  <ChatProviders groupId={groupId} isFocus={isFocus}>
    <GroupChatView />
  </ChatProviders>
));
