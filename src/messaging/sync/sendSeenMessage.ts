import { clearGroupUnread, getGroup } from "@/database/repositories/groups";
import { attempt } from "@/foundation/attempt";
import { ChatService } from "@/services/api/ChatService";
import { getCompleteNumber, markBehind } from "./completeness";
import { fetchGroupMessages, getPendingMessageFetch } from "./fetchGroupMessages";

interface Marking {
  outcome: Promise<boolean>;
  /** Of all who have asked for it. Who leaves a chat and returns at once asks twice. */
  watchers: (() => boolean)[];
}

const marksUnderWay = new Map<string, Marking>();

export const forgetSeenMarksUnderWay = (): void => marksUnderWay.clear();

async function holdsAllUpTo(groupId: string, messageNumber: number): Promise<boolean> {
  const isComplete = () => messageNumber <= (getCompleteNumber(groupId) ?? 0);
  if (!isComplete()) await getPendingMessageFetch(groupId);
  if (isComplete()) return true;
  markBehind(groupId);
  await fetchGroupMessages(groupId);
  return isComplete();
}

/**
 * Tells the service that the user has read up to that number, and returns false when that has failed. Missing messages
 * are fetched first. If they do not come, no mark is sent: call it again when `useIsCaughtUp` becomes true. Nor is one
 * sent when the user has left the chat meanwhile.
 */
export function sendSeenMessage(groupId: string, messageNumber: number, isStillWatched = () => true): Promise<boolean> {
  const mark = `${groupId}/${messageNumber}`;
  const underWay = marksUnderWay.get(mark);
  if (underWay) {
    underWay.watchers.push(isStillWatched);
    return underWay.outcome;
  }
  const watchers = [isStillWatched];
  const outcome = attempt("sendSeenMessage", async () => {
    const group = await getGroup(groupId);
    if (!group || messageNumber <= (group.latest_seen ?? 0)) return;
    if (!(await holdsAllUpTo(groupId, messageNumber)) || !watchers.some((watches) => watches())) return;
    await ChatService.sendSeenMessage({ group_id: groupId, message_id: messageNumber });
    await clearGroupUnread(groupId, messageNumber);
  }).finally(() => marksUnderWay.get(mark)?.outcome === outcome && marksUnderWay.delete(mark));
  marksUnderWay.set(mark, { outcome, watchers });
  return outcome;
}
