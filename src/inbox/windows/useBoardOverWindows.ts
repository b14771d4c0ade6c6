/*
 * Keeps the stored board id in step with the open windows. Each render derives the id that fits
 * the open groups and the focus and returns it at once; an effect then writes it back to the
 * store.
 */
import { useEffect } from "react";
import { useBoardGroupId } from "@/chat";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { appStore } from "@/foundation/state/appStore";
import { NOBODY, selectFocusedGroupId } from "@/foundation/state/desktopSlice";

const show = (groupId: string) => useBoardGroupId.setState(groupId);

/** The group whose board covers the windows, or "". It changes with the focused window, and closes with its chat. */
export function useBoardOverWindows(groupIds: readonly string[], focusedId: string): string {
  const boardId = useBoardGroupId();
  // The event says only whether a board is shown, so its group is read from the store when the
  // event arrives.
  useEventListener(AppEvent.VISIBLE_POST, (isShown) => show(isShown ? selectFocusedGroupId(appStore.getState()) : ""));
  useEffect(() => () => show(""), []);

  const isOpen = boardId !== "" && groupIds.includes(boardId);
  // With a and b open and the board on a, focusing b gives b, while a focus outside the windows
  // keeps a. Closing a gives "".
  const shownId = isOpen ? (focusedId !== NOBODY && groupIds.includes(focusedId) ? focusedId : boardId) : "";
  useEffect(() => {
    if (shownId !== boardId) show(shownId);
  }, [shownId, boardId]);
  return shownId;
}
