import { useCallback, useEffect, useRef, useState } from "react";
import type { Group } from "@/database/records/Group";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { appStore } from "@/foundation/state/appStore";
import { changeFocusedGroupId, setSearchKeyWord, setUserId } from "@/foundation/state/desktopSlice";
import { assignGroupToWindow, fetchGroupDetail, fetchGroupMessages, getChatStore, useChatStore } from "@/messaging";
import { menuEntryPresses } from "./menuEntryPresses";

/** Whether the chat windows cover the tab: from a press on a tile until that chat is closed. */
export function useChatOverlay(ownRooms: readonly Group[]) {
  const [groupId, setGroupId] = useState<string>();
  const opener = useRef<Element>(null);
  const isInWindow = useChatStore(({ selectedGroups }) => groupId !== undefined && selectedGroups.includes(groupId));
  // The group must also be in the list, because a window stays open if the user was removed from the group.
  const isChatOpen = isInWindow && ownRooms.some(({ id }) => id === groupId);

  // Only when this chat closes: those beside it may close while the user writes here.
  useEventListener(AppEvent.CLOSE_CHAT, (closed) => closed.groupId === groupId && setGroupId(undefined));
  useEffect(() => menuEntryPresses.subscribe(() => setGroupId(undefined)), []);
  useEffect(() => {
    if (isChatOpen) return;
    setGroupId(undefined);
    if (opener.current instanceof HTMLElement && document.activeElement === document.body) opener.current.focus();
  }, [isChatOpen]);

  const openChat = useCallback(({ id }: Group) => {
    opener.current = document.activeElement;
    void fetchGroupDetail(id);
    void fetchGroupMessages(id);
    getChatStore().setSelectedGroups(assignGroupToWindow(id, 0));
    appStore.dispatch(changeFocusedGroupId(id));
    // Otherwise search results of an earlier chat would be shown beside this one.
    for (const setFilter of [setUserId, setSearchKeyWord]) appStore.dispatch(setFilter(""));
    setGroupId(id);
  }, []);

  return { isChatOpen, openChat };
}
