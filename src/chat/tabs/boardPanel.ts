/** The panel with a group's board, which covers all chat windows while it is open. */
import type { ComponentType } from "react";
import { create } from "zustand";
import { createPort } from "@/foundation/createPort";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { appStore } from "@/foundation/state/appStore";
import { changeFocusedGroupId } from "@/foundation/state/desktopSlice";

declare module "@/foundation/events/AppEvent" {
  interface AppEventPayloads {
    /** Shows the board of the focused group, or hides it. */
    [AppEvent.VISIBLE_POST]: boolean;
  }
}

export const boardPanelPort = createPort<ComponentType<{ groupId: string }>>(() => null);

/** The group whose board is open, or "". The component with the chat windows sets it. */
export const useBoardGroupId = create<string>(() => "");

export function openBoard(groupId: string): void {
  appStore.dispatch(changeFocusedGroupId(groupId));
  eventBus.emit(AppEvent.VISIBLE_POST, true);
}

export const closeBoard = (): void => eventBus.emit(AppEvent.VISIBLE_POST, false);
