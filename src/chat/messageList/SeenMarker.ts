import { useEffect } from "react";
import { AppStateStatus, useAppState } from "@/foundation/hooks/useAppState";
import { sendSeenMessage, useChatContext, useGroupContext, useIsCaughtUp } from "@/messaging";

/** A message that only flits past has not been read. */
const READING_MILLISECONDS = 300;

/** Mounted while the list is at its bottom. A component, so that a change of the group redraws nothing else. */
export function SeenMarker(): null {
  const { groupId } = useChatContext();
  const { group } = useGroupContext();
  const isWatched = useAppState() === AppStateStatus.ACTIVE;
  const isCaughtUp = useIsCaughtUp(groupId);
  const newest = group?.current_message_id ?? 0;
  const isDue = isWatched && isCaughtUp && (group?.latest_seen ?? 0) < newest;

  useEffect(() => {
    if (!isDue) return undefined;
    const timer = setTimeout(() => void sendSeenMessage(groupId, newest), READING_MILLISECONDS);
    return () => clearTimeout(timer);
  }, [isDue, groupId, newest]);

  return null;
}
