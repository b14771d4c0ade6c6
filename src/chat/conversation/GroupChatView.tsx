import { useEffect, useRef } from "react";
import { useChatContext } from "@/chat/contexts/ChatProvider";
import { useIsChatFocused } from "@/chat/contexts/ChatViewStateProvider";
import { useGroupContext } from "@/chat/contexts/GroupProvider";
import { ChatInput, type ChatInputHandle } from "@/chat/input/ChatInput";
import { LockedNotice, useClosingAtLock, useIsLocked } from "@/chat/lock/lockViews";
import { getMySupportGroupId } from "@/database/records/chatIds";
import { isSupportGroupType } from "@/database/records/GroupType";
import { appStore } from "@/foundation/state/appStore";
import { withdrawKeyboard } from "@/foundation/state/desktopSlice";
import { ScreenContainer } from "@/kit/layout/views";
import { fetchGroupDetail, getChatStore } from "@/messaging";
import { onSocketEvent } from "@/services/socket/socketEvents";
import { ChatHeader } from "./ChatHeader";
import { InputPlace, WorkingTimeNotice } from "./chatNotices";
import { closeLostChat } from "./closeChat";
import { MessageArea } from "./MessageArea";
import { useFieldFocus } from "./useFieldFocus";

/**
 * The open chats whose row was there. Outside the component, because a chat can be taken away while another tab covers
 * its window.
 */
const storedIds = new Set<string>();

/** Closes the chat when its group is left or deleted. A group whose row has not been stored yet is waited for. */
function useClosingWithGroup(groupId: string): void {
  const { group, isLoading } = useGroupContext();
  useEffect(() => {
    if (group) storedIds.add(group.id);
    else if (!isLoading && storedIds.delete(groupId)) closeLostChat(groupId);
  }, [group, isLoading, groupId]);
  useEffect(
    () => () => {
      if (!getChatStore().selectedGroups.includes(groupId)) storedIds.delete(groupId);
    },
    [groupId],
  );
}

export function GroupChatView({ hasPanel }: { hasPanel: boolean }) {
  const { groupId } = useChatContext();
  const isFocused = useIsChatFocused();
  const isLocked = useIsLocked();
  const view = useRef<HTMLDivElement>(null);
  const input = useRef<ChatInputHandle>(null);
  useClosingAtLock();
  useClosingWithGroup(groupId);
  useFieldFocus(isFocused && !isLocked, view, input);

  // If the folder was locked on another device, the field is gone from under the user's hands.
  const wasLocked = useRef(isLocked);
  useEffect(() => {
    const isTaken = isLocked && !wasLocked.current && !view.current?.contains(document.activeElement);
    if (isTaken) appStore.dispatch(withdrawKeyboard(groupId));
    wasLocked.current = isLocked;
  }, [isLocked, groupId]);

  useEffect(() => {
    if (!isSupportGroupType(groupId)) return undefined;
    const supportGroupId = getMySupportGroupId();
    return onSocketEvent(supportGroupId, () => fetchGroupDetail(supportGroupId));
  }, [groupId]);

  return (
    // Scrolls only in a very low window, such as one at a zoom of 400 %.
    <ScreenContainer ref={view} style={{ overflowY: "auto" }}>
      <ChatHeader hasPanel={hasPanel} />
      {isLocked ? (
        <LockedNotice groupId={groupId} />
      ) : (
        <>
          <MessageArea />
          <WorkingTimeNotice />
          <InputPlace>
            <ChatInput ref={input} />
          </InputPlace>
        </>
      )}
    </ScreenContainer>
  );
}
