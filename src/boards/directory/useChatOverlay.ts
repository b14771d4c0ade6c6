import { useCallback, useEffect, useRef, useState } from "react";
import type { Group } from "@/database/records/Group";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { appStore } from "@/foundation/state/appStore";
import { changeFocusedGroupId, setSearchKeyWord, setUserId } from "@/foundation/state/desktopSlice";
import { assignGroupToWindow, fetchGroupDetail, fetchGroupMessages, getChatStore, useChatStore } from "@/messaging";
import { menuEntryPresses } from "./menuEntryPresses";

/** Whether the chat windows lie over the tab. They do from a press on a tile for as long as that chat is shown. */
export function useChatOverlay(ownRooms: readonly Group[]) {
  const [groupId, setGroupId] = useState<string>();
  const opener = useRef<Element>(null);
  const isInWindow = useChatStore(({ selectedGroups }) => groupId !== undefined && selectedGroups.includes(groupId));
  // A group from which the user was removed keeps its window.
  const isChatOpen = isInWindow && ownRooms.some(({ id }) => id === groupId);

  useEventListener(AppEvent.CLOSE_CHAT, () => setGroupId(undefined));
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
    // What was found in an earlier chat would stand beside this one.
    for (const setFilter of [setUserId, setSearchKeyWord]) appStore.dispatch(setFilter(""));
    setGroupId(id);
  }, []);

  return { isChatOpen, openChat };
}
