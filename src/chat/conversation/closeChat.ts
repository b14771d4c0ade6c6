import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { appStore } from "@/foundation/state/appStore";
import { withdrawKeyboard } from "@/foundation/state/desktopSlice";
import { assignGroupToWindow, getChatStore } from "@/messaging";

/** Empties the chat window that shows the group. */
export function closeChat(groupId: string): void {
  getChatStore().setSelectedGroups(assignGroupToWindow(groupId, 0, true));
  eventBus.emit(AppEvent.CLOSE_CHAT, { groupId });
}

/** For a chat that is gone without the user's doing. Another one must not get what they go on typing. */
export function closeLostChat(groupId: string): void {
  appStore.dispatch(withdrawKeyboard(groupId));
  closeChat(groupId);
}
