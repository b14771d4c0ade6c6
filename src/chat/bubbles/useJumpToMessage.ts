import { useChatContext } from "@/chat/contexts/ChatProvider";
import type { Message } from "@/database/records/Message";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";

/** Returns the function that jumps from a message to one that it refers to, and offers the way back. */
export function useJumpToMessage(from: Message): (messageId: number) => void {
  const { groupId, previousReadingButtonRef } = useChatContext();
  return (messageId) => {
    if (from.message_id > 0) previousReadingButtonRef.current?.show(from.message_id);
    eventBus.emit(AppEvent.SCROLL_TO_MESSAGE, { groupId, messageId });
  };
}
