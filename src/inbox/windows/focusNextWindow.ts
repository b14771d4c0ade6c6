import type { KeyboardEvent } from "react";
import { appStore } from "@/foundation/state/appStore";
import { closeSidePanel } from "@/foundation/state/closeSidePanel";
import { changeFocusedGroupId, GROUP_LIST } from "@/foundation/state/desktopSlice";
import { getChatStore } from "@/messaging";

export const CHAT_LIST_ID = "chat-list";

/**
 * Tab moves in a circle from the chat list through the inputs of the open chats. From any other control, and always
 * with Shift, it works as usual, so that everything can still be reached.
 */
export function focusNextWindow(event: KeyboardEvent, from: string): void {
  const hasModifier = event.shiftKey || event.ctrlKey || event.altKey || event.metaKey;
  if (event.key !== "Tab" || hasModifier || event.defaultPrevented || event.nativeEvent.isComposing) return;

  const stops = [GROUP_LIST, ...getChatStore().selectedGroups.filter(Boolean)];
  const next = stops[stops.indexOf(from) + 1] ?? GROUP_LIST;
  // The list does not exist while it is empty, or while search results replace it.
  if (next === from || (next === GROUP_LIST && !document.getElementById(CHAT_LIST_ID))) return;
  event.preventDefault();
  appStore.dispatch(changeFocusedGroupId(next));
  if (next !== GROUP_LIST) closeSidePanel(next);
}
