import { isGroupShown } from "@/messaging/store/chatStore";
import { getCompleteNumber, markBehind, markCompleteUpTo } from "./completeness";
import { fetchGroupMessages } from "./fetchGroupMessages";

/**
 * Call it for each message that was stored on its own. If message numbers were skipped, the missing ones are fetched:
 * at once for a chat that is shown, for any other when it is opened.
 */
export function closeGap(groupId: string, messageNumber: number): void {
  const complete = getCompleteNumber(groupId);
  if (messageNumber <= (complete ?? 0)) return;
  if (complete !== undefined && messageNumber === complete + 1) {
    markCompleteUpTo(groupId, messageNumber);
    return;
  }
  markBehind(groupId);
  if (isGroupShown(groupId)) void fetchGroupMessages(groupId);
}
