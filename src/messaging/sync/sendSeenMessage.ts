import { clearGroupUnread, getGroup } from "@/database/repositories/groups";
import { attempt } from "@/foundation/attempt";
import { ChatService } from "@/services/api/ChatService";
import { getCompleteNumber, markBehind } from "./completeness";
import { fetchGroupMessages, getPendingMessageFetch } from "./fetchGroupMessages";

const marksUnderWay = new Map<string, Promise<boolean>>();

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
  // Its caller may leave the chat before anything is sent. Otherwise nothing is left to do then.
  if (underWay) return underWay.then(() => sendSeenMessage(groupId, messageNumber, isStillWatched));
  const marking = attempt("sendSeenMessage", async () => {
    const group = await getGroup(groupId);
    if (!group || messageNumber <= (group.latest_seen ?? 0)) return;
    if (!(await holdsAllUpTo(groupId, messageNumber)) || !isStillWatched()) return;
    await ChatService.sendSeenMessage({ group_id: groupId, message_id: messageNumber });
    await clearGroupUnread(groupId, messageNumber);
  }).finally(() => marksUnderWay.get(mark) === marking && marksUnderWay.delete(mark));
  marksUnderWay.set(mark, marking);
  return marking;
}
