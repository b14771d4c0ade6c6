import { useEffect, useState } from "react";
import { isMessageListed } from "@/database/records/messageOrder";
import { getMessage } from "@/database/repositories/messageQueries";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { useEventListener } from "@/foundation/events/useEventListener";
import type { MessageNotice } from "@/messaging";
import type { Destination } from "./useMessageScroll";

/** Scrolls to the message that an event asks for, and lets it bounce. Ignores a message that is not stored. */
export function useMessageJumps(
  groupId: string,
  goTo: (destination: Destination) => void,
  isDrawn: (messageNumber: number) => boolean,
): void {
  const [arrival, setArrival] = useState<MessageNotice>();

  useEventListener(AppEvent.SCROLL_TO_MESSAGE, async (notice) => {
    if (notice.groupId !== groupId || notice.messageId <= 0) return;
    const [message] = await getMessage(groupId, notice.messageId);
    if (message && isMessageListed(message))
      goTo({ messageNumber: notice.messageId, align: "center", onArrive: () => setArrival(notice) });
  });

  // Delayed, because a row receives events only after it was mounted.
  useEffect(() => {
    if (!arrival || !isDrawn(arrival.messageId)) return;
    eventBus.emit(AppEvent.BOUNCING_MESSAGE, arrival);
    setArrival(undefined);
  });
}
