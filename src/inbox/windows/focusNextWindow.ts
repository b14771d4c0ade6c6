import type { KeyboardEvent } from "react";
import { appStore } from "@/foundation/state/appStore";
import { closeSidePanel } from "@/foundation/state/closeSidePanel";
import { changeFocusedGroupId, GROUP_LIST } from "@/foundation/state/desktopSlice";
import { getChatStore } from "@/messaging";

export const CHAT_LIST_ID = "chat-list";

/**
 * Tab goes round from the chat list through the inputs of the open chats. On any other control, and with Shift
 * everywhere, it walks as it always does, so that everything stays within reach.
 */
export function focusNextWindow(event: KeyboardEvent, from: string): void {
  const hasModifier = event.shiftKey || event.ctrlKey || event.altKey || event.metaKey;
  if (event.key !== "Tab" || hasModifier || event.defaultPrevented || event.nativeEvent.isComposing) return;

  const stops = [GROUP_LIST, ...getChatStore().selectedGroups.filter(Boolean)];
  const next = stops[stops.indexOf(from) + 1] ?? GROUP_LIST;
  // There is no list while it is empty, or while the results of a search stand in its place.
  if (next === from || (next === GROUP_LIST && !document.getElementById(CHAT_LIST_ID))) return;
  event.preventDefault();
  appStore.dispatch(changeFocusedGroupId(next));
  if (next !== GROUP_LIST) closeSidePanel(next);
}
