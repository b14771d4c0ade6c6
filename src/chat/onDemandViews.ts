/** Views whose code is loaded on demand, so that the chat list does not wait for it. */

import { logFailure } from "@/foundation/logFailure";
import { onDemand } from "@/kit/onDemand";

export const ChatScreen = onDemand(() => import("./conversation/ChatScreen"), "ChatScreen");
export const MessageSearchHeader = onDemand(() => import("./search/MessageSearchHeader"), "MessageSearchHeader");

/**
 * Loads the conversation's code while the page is idle, so that the first chat opens at once. Returns a cancel
 * function.
 */
export function preloadConversation(): () => void {
  const load = () => ChatScreen.preload().catch((error) => logFailure("preloadConversation", error));
  const request = requestIdleCallback(load, { timeout: 200 });
  return () => cancelIdleCallback(request);
}
