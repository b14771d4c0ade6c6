/** The chat list is drawn without waiting for the code of these. */

import { logFailure } from "@/foundation/logFailure";
import { onDemand } from "@/kit/onDemand";

export const ChatScreen = onDemand(() => import("./conversation/ChatScreen"), "ChatScreen");
export const MessageSearchHeader = onDemand(() => import("./search/MessageSearchHeader"), "MessageSearchHeader");

/** Loads it once the page has nothing else to do, so that the first chat opens at once. Returns what calls it off. */
export function preloadConversation(): () => void {
  const load = () => ChatScreen.preload().catch((error) => logFailure("preloadConversation", error));
  const request = requestIdleCallback(load, { timeout: 200 });
  return () => cancelIdleCallback(request);
}
