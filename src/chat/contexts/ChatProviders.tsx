/*
 * Nests the contexts of a conversation around its views, with the group's number handed to the
 * chat, the group and the members.
 */
import type { ReactNode } from "react";
import { ChatProvider } from "./ChatProvider";
import { ChatViewStateProvider } from "./ChatViewStateProvider";
import { GroupProvider } from "./GroupProvider";
import { MembersProvider } from "./MembersProvider";
import { SearchKeyProvider } from "./SearchKeyProvider";

interface ChatProvidersProperties {
  groupId: string;
  isFocus?: boolean;
  searchKey?: string;
  children: ReactNode;
}

/** The contexts that the views of one conversation share. For another group, everything is mounted anew. */
export function ChatProviders({ groupId, isFocus = false, searchKey = "", children }: ChatProvidersProperties) {
  // The key depends on the group alone. A new search key or focus therefore passes down as a
  // property, and the state held below survives.
  return (
    <ChatProvider key={groupId} groupId={groupId}>
      <GroupProvider groupId={groupId}>
        <MembersProvider groupId={groupId}>
          <ChatViewStateProvider isFocus={isFocus}>
            <SearchKeyProvider searchKey={searchKey}>{children}</SearchKeyProvider>
          </ChatViewStateProvider>
        </MembersProvider>
      </GroupProvider>
    </ChatProvider>
  );
}
