import { appStore } from "@/foundation/state/appStore";
import { closeSidePanel } from "@/foundation/state/closeSidePanel";
import { changeFocusedGroupId } from "@/foundation/state/desktopSlice";
import { getChatStore } from "@/messaging";

export const CHAT_LIST_ID = "chat-list";

/**
 * Tab moves in a circle from the chat list through the inputs of the open chats. It begins at the first chat if none of
 * them has the keyboard. From any other control, and always with Shift, it works as usual, so that everything can still
 * be reached.
 */
export function focusNextWindow(event: KeyboardEvent, from: string): void {
  const hasModifier = event.shiftKey || event.ctrlKey || event.altKey || event.metaKey;
  if (event.key !== "Tab" || hasModifier || event.defaultPrevented || event.isComposing) return;

  const chatIds = getChatStore().selectedGroups.filter(Boolean);
  const next = chatIds[chatIds.indexOf(from) + 1];
  if (next) {
    appStore.dispatch(changeFocusedGroupId(next));
    closeSidePanel(next);
  } else {
    // The list does not exist while it is empty, or while search results replace it.
    const list = document.getElementById(CHAT_LIST_ID);
    if (!list || list === document.activeElement) return;
    list.focus({ preventScroll: true });
  }
  event.preventDefault();
}
