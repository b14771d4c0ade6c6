import { createContext, use, useEffect } from "react";
import { useMessage } from "@/database/hooks/useMessage";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import type { MediaTab } from "@/messaging";

/** A chat that is opened as a separate screen can start at one of its messages. */
export interface MessageFocus {
  /** The number of that message. */
  focusMessage?: number;
  /** The tab of the group's storage in which the message was chosen. */
  focusMessageFromOutside?: MediaTab;
  /** The day at which the day stepper starts. 0 is the newest day with messages. */
  index?: number;
}

declare module "@/kit/navigation/navigation" {
  interface ChatRouteParameters extends MessageFocus {}
}

export const MessageFocusContext = createContext<MessageFocus>({});

/** Jumps to the message as soon as it is stored, which may take a fetch. Call it after `useMessageJumps`. */
export function useJumpToFocus(groupId: string): void {
  const { focusMessage } = use(MessageFocusContext);
  const messageId = useMessage(groupId, focusMessage)?.message_id;
  useEffect(() => {
    if (messageId) eventBus.emit(AppEvent.SCROLL_TO_MESSAGE, { groupId, messageId });
  }, [groupId, messageId]);
}
