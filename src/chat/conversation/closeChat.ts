import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { assignGroupToWindow, getChatStore } from "@/messaging";

/** Empties the chat window that shows the group. */
export function closeChat(groupId: string): void {
  getChatStore().setSelectedGroups(assignGroupToWindow(groupId, 0, true));
  eventBus.emit(AppEvent.CLOSE_CHAT, { groupId });
}
