import { getSessionNumber } from "@/database/session/sessionNumber";
import { SocketEventName } from "@/services/socket/SocketEventName";
import type { SocketEventHandlers } from "@/services/socket/socketEvents";

/** The code is loaded with the first push. All pushes await the same promise, and so keep their order. */
let loading: Promise<typeof import("./handleCalendarEvent")> | undefined;

export const socketEvents: SocketEventHandlers = {
  async [SocketEventName.CALENDAR_EVENT](notice) {
    const sessionNumber = getSessionNumber();
    loading ??= import("./handleCalendarEvent");
    await (await loading).handleCalendarEvent(notice, sessionNumber);
  },
};
