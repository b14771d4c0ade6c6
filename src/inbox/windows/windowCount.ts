import { logFailure } from "@/foundation/logFailure";
import { appStore } from "@/foundation/state/appStore";
import { closeSidePanel } from "@/foundation/state/closeSidePanel";
import { selectChatListVisibleState, selectWindowCount, setWindowCount } from "@/foundation/state/desktopSlice";
import { saveWindowCount } from "@/foundation/storage/display";
import { getChatStore } from "@/messaging";
import { passKeyboardOn } from "./useKeyboard";

const CHAT_WINDOW_WIDTH = 375;
/** If a chat would be narrower than this, the chat list shrinks instead. */
export const SNUG_CHAT_WIDTH = 300;
/** The minimum width. If the chats do not fit, the row of windows scrolls. */
export const LEAST_CHAT_WIDTH = 240;
/** The width of the menu and the chat list. */
const BESIDE_WIDE_LIST = 455;
const BESIDE_NARROW_LIST = 255;

export const getWindowCount = (): number => selectWindowCount(appStore.getState());

export const toSlots = (groupIds: readonly string[], count: number): string[] =>
  Array.from({ length: count }, (_, index) => groupIds[index] ?? "");

/** Adjusts the list of shown groups to the number of windows, and moves the open chats to the front. */
export function packWindows(): void {
  const { selectedGroups, setSelectedGroups } = getChatStore();
  setSelectedGroups(toSlots(selectedGroups.filter(Boolean), getWindowCount()));
}

export function fitApplicationWindow(): void {
  const beside = selectChatListVisibleState(appStore.getState()) ? BESIDE_WIDE_LIST : BESIDE_NARROW_LIST;
  const width = getWindowCount() * CHAT_WINDOW_WIDTH + beside;
  // The minimum is set first, because a higher one would prevent the new size.
  window.desktopBridge.setMinWidth(width).catch((error) => logFailure("fitApplicationWindow", error));
  window.desktopBridge.resizeWindow(width);
}

export function chooseWindowCount(count: number): void {
  const formerCount = getWindowCount();
  if (count === formerCount) return;
  const formerSlots = getChatStore().selectedGroups;
  saveWindowCount(count);
  appStore.dispatch(setWindowCount(count));
  packWindows();
  if (count < formerCount) passKeyboardOn(formerSlots);
  closeSidePanel();
  fitApplicationWindow();
}
