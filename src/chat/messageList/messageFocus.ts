import { createContext, use, useEffect } from "react";
import { useMessage } from "@/database/hooks/useMessage";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import type { MediaTab } from "@/messaging";

/** A chat that is a screen of its own can be opened at one of its messages. */
export interface MessageFocus {
  /** That message's number. */
  focusMessage?: number;
  /** The tab of the group's storage in which it was chosen. */
  focusMessageFromOutside?: MediaTab;
  /** Where the day stepper starts: 0 is the newest day that has messages. */
  index?: number;
}

declare module "@/kit/navigation/navigation" {
  interface ChatRouteParameters extends MessageFocus {}
}

export const MessageFocusContext = createContext<MessageFocus>({});

/** Jumps to the message as soon as it is stored, which may take a fetch. Call it after the hook that hears the jump. */
export function useJumpToFocus(groupId: string): void {
  const { focusMessage } = use(MessageFocusContext);
  const messageId = useMessage(groupId, focusMessage)?.message_id;
  useEffect(() => {
    if (messageId) eventBus.emit(AppEvent.SCROLL_TO_MESSAGE, { groupId, messageId });
  }, [groupId, messageId]);
}
