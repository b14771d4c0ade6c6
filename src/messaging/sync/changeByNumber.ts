import { attempt } from "@/messaging/attempt";
import { getPendingMessageFetch } from "./fetchGroupMessages";

/**
 * For a recall or a deletion, which name their message and do not bring it. A fetch under way may still bring it as
 * it was, so the change is made once more behind that fetch.
 */
export async function changeByNumber(tag: string, groupId: string, change: () => Promise<void>): Promise<void> {
  void getPendingMessageFetch(groupId)?.then((isFetched) => isFetched && attempt(tag, change));
  await attempt(tag, change);
}
