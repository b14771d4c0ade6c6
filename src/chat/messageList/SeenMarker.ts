import { useEffect, useEffectEvent, useRef, useSyncExternalStore } from "react";
import { useChatContext } from "@/chat/contexts/ChatProvider";
import { useGroupContext } from "@/chat/contexts/GroupProvider";
import { useBoardGroupId } from "@/chat/tabs/boardPanel";
import { isClosing } from "@/foundation/closing";
import { AppStateStatus, useAppState } from "@/foundation/hooks/useAppState";
import { selectCoveredGroupId } from "@/foundation/state/desktopSlice";
import { useAppSelector } from "@/foundation/state/storeHooks";
import { modalManager } from "@/kit/modals/modalManager";
import { useIsFocused } from "@/kit/navigation/routeStack";
import { sendSeenMessage, useIsCaughtUp } from "@/messaging";
import { retryPause } from "@/services/requests/retryPause";

/** How long messages must be shown to count as read. */
const READING_MILLISECONDS = 300;

/** Whether the window has the focus, and no screen, modal, side panel or board covers the chat. */
function useIsWatched(groupId: string): boolean {
  const isActive = useAppState() === AppStateStatus.ACTIVE;
  const isTopScreen = useIsFocused();
  const hasModal = useSyncExternalStore(modalManager.subscribe, () => modalManager.isShowingModal());
  const isCovered = useAppSelector(selectCoveredGroupId) === groupId;
  const isUnderBoard = useBoardGroupId(Boolean);
  return isActive && isTopScreen && !hasModal && !isCovered && !isUnderBoard;
}

/**
 * Mount it while the list is at its bottom. A separate component, so that changes of the group redraw nothing else.
 * `onMissed` gets the number of the last message before those that came while there was no connection.
 */
export function SeenMarker({ onMissed }: { onMissed(lastNumber: number): void }): null {
  const { groupId } = useChatContext();
  const { group } = useGroupContext();
  const isWatched = useIsWatched(groupId);
  const isCaughtUp = useIsCaughtUp(groupId);
  const newest = group?.current_message_id ?? 0;
  const isDue = isWatched && isCaughtUp && (group?.latest_seen ?? 0) < newest;

  const newestBefore = useRef<number>(undefined);
  const findMissed = useEffectEvent(() => {
    const lastNumber = Math.max(newestBefore.current ?? newest, group?.latest_seen ?? 0);
    if (lastNumber < newest) onMissed(lastNumber);
  });
  const noteNewest = useEffectEvent(() => {
    newestBefore.current = newest;
  });
  useEffect(() => {
    if (!isCaughtUp) return undefined;
    findMissed();
    return () => noteNewest();
  }, [isCaughtUp]);

  // Sending a mark may have to wait for missing messages, and the reader may have left when they arrive.
  const isStillWatched = useRef(false);
  useEffect(() => {
    isStillWatched.current = isWatched;
    return () => {
      isStillWatched.current = false;
    };
  }, [isWatched]);

  useEffect(() => {
    if (!isDue) return undefined;
    let isOver = false;
    let failures = 0;
    async function mark(): Promise<void> {
      // Nobody reads what comes while the window is closing.
      const isMarked = await sendSeenMessage(groupId, newest, () => isStillWatched.current && !isClosing());
      if (!isMarked && !isOver) timer = setTimeout(mark, retryPause(failures++));
    }
    let timer = setTimeout(mark, READING_MILLISECONDS);
    return () => {
      isOver = true;
      clearTimeout(timer);
    };
  }, [isDue, groupId, newest]);

  return null;
}
