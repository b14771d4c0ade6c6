import { useIsFocused } from "@react-navigation/core";
import { useEffect, useRef, useSyncExternalStore } from "react";
import { useChatContext } from "@/chat/contexts/ChatProvider";
import { useGroupContext } from "@/chat/contexts/GroupProvider";
import { useBoardGroupId } from "@/chat/tabs/boardPanel";
import { AppStateStatus, useAppState } from "@/foundation/hooks/useAppState";
import { selectCoveredGroupId } from "@/foundation/state/desktopSlice";
import { useAppSelector } from "@/foundation/state/storeHooks";
import { modalManager } from "@/kit/modals/modalManager";
import { sendSeenMessage, useIsCaughtUp } from "@/messaging";

/** A message that only flits past has not been read. */
const READING_MILLISECONDS = 300;

/** The window has the focus, and no screen, modal, side panel or board lies over the chat. */
function useIsWatched(groupId: string): boolean {
  const isActive = useAppState() === AppStateStatus.ACTIVE;
  const isTopScreen = useIsFocused();
  const hasModal = useSyncExternalStore(modalManager.subscribe, () => modalManager.isShowingModal());
  const isCovered = useAppSelector(selectCoveredGroupId) === groupId;
  const isUnderBoard = useBoardGroupId(Boolean);
  return isActive && isTopScreen && !hasModal && !isCovered && !isUnderBoard;
}

/** Mounted while the list is at its bottom. A component, so that a change of the group redraws nothing else. */
export function SeenMarker(): null {
  const { groupId } = useChatContext();
  const { group } = useGroupContext();
  const isWatched = useIsWatched(groupId);
  const isCaughtUp = useIsCaughtUp(groupId);
  const newest = group?.current_message_id ?? 0;
  const isDue = isWatched && isCaughtUp && (group?.latest_seen ?? 0) < newest;

  // A mark may have to wait for missing messages, and the reader may be gone when they come.
  const isStillWatched = useRef(false);
  useEffect(() => {
    isStillWatched.current = isWatched;
    return () => {
      isStillWatched.current = false;
    };
  }, [isWatched]);

  useEffect(() => {
    if (!isDue) return undefined;
    const timer = setTimeout(
      () => void sendSeenMessage(groupId, newest, () => isStillWatched.current),
      READING_MILLISECONDS,
    );
    return () => clearTimeout(timer);
  }, [isDue, groupId, newest]);

  return null;
}
