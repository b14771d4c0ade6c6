import { useEffect, useState } from "react";
import { isMessageListed } from "@/database/records/messageOrder";
import { getMessage } from "@/database/repositories/messageQueries";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { useEventListener } from "@/foundation/events/useEventListener";
import type { MessageNotice } from "@/messaging";
import type { Destination } from "./useMessageScroll";

/** Brings the message that a notice asks for into view, and lets it bounce. One that is not stored moves nothing. */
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

  // A row hears nothing before it is mounted.
  useEffect(() => {
    if (!arrival || !isDrawn(arrival.messageId)) return;
    eventBus.emit(AppEvent.BOUNCING_MESSAGE, arrival);
    setArrival(undefined);
  });
}
