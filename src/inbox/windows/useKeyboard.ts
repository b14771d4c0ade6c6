/** Who has the keyboard after the user has closed chats, after a reload, and while nothing has the focus. */
import { useEffect, useRef } from "react";
import { useBoardGroupId } from "@/chat";
import { appStore } from "@/foundation/state/appStore";
import {
  changeFocusedGroupId,
  GROUP_LIST,
  NOBODY,
  selectFocusedGroupId,
  selectFormerFocusedIds,
} from "@/foundation/state/desktopSlice";
import { getChatStore } from "@/messaging";
import { focusNextWindow } from "./focusNextWindow";

/** In the session storage, which outlasts a reload but not the window: after a start, Tab begins at the first chat. */
const FOCUSED_BEFORE_RELOAD = "FOCUSED_GROUP_ID";

const readFocusedId = (): string => selectFocusedGroupId(appStore.getState());

const isOpenChat = (id: string): boolean => id !== NOBODY && getChatStore().selectedGroups.includes(id);

/** The open chat that had the keyboard last, else the nearest one to the closed window, else the chat list. */
export function findHeir(slots: readonly string[], formerIds: readonly string[], closedIndex: number): string {
  const openIds = slots.filter(Boolean);
  const distanceOf = (id: string) => Math.abs(slots.indexOf(id) - closedIndex);
  const [nearest] = openIds.sort((one, other) => distanceOf(one) - distanceOf(other));
  return formerIds.find((id) => openIds.includes(id)) ?? nearest ?? GROUP_LIST;
}

/** Call it after the user has closed chats. `formerSlots` are the windows as they were before. */
export function passKeyboardOn(formerSlots: readonly string[]): void {
  const focusedId = readFocusedId();
  if (isOpenChat(focusedId)) return;
  const formerIds = selectFormerFocusedIds(appStore.getState());
  const heir = findHeir(getChatStore().selectedGroups, formerIds, formerSlots.indexOf(focusedId));
  appStore.dispatch(changeFocusedGroupId(heir));
}

export function useKeyboard(slots: readonly string[], focusedId: string): void {
  // A chat that was taken away has left the keyboard to NOBODY, so here it was the user who has closed one.
  const formerSlots = useRef(slots);
  useEffect(() => {
    if (focusedId !== GROUP_LIST && focusedId !== NOBODY) passKeyboardOn(formerSlots.current);
    formerSlots.current = slots;
  }, [slots, focusedId]);

  useEffect(() => {
    function startRound(event: KeyboardEvent) {
      if (event.target === document.body && !useBoardGroupId.getState()) focusNextWindow(event, readFocusedId());
    }
    addEventListener("keydown", startRound);
    return () => removeEventListener("keydown", startRound);
  }, []);

  useEffect(() => {
    const formerId = sessionStorage.getItem(FOCUSED_BEFORE_RELOAD) ?? NOBODY;
    sessionStorage.removeItem(FOCUSED_BEFORE_RELOAD);
    if (isOpenChat(formerId)) appStore.dispatch(changeFocusedGroupId(formerId));

    const remember = () => sessionStorage.setItem(FOCUSED_BEFORE_RELOAD, readFocusedId());
    addEventListener("pagehide", remember);
    return () => removeEventListener("pagehide", remember);
  }, []);
}
