import { delay } from "@/foundation/delay";
import { fetchGroupMessages } from "@/messaging/sync/fetchGroupMessages";

const HEAD_START_MILLISECONDS = 200;

/** Starts fetching the chat's messages before it is shown. The caller puts the chat into a window. */
export async function navigateToChat({ groupId }: { groupId: string }, skipFetch = false): Promise<void> {
  if (!skipFetch) void fetchGroupMessages(groupId);
  await delay(HEAD_START_MILLISECONDS);
}
