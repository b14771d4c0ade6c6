import { useLayoutEffect, useRef } from "react";
import { groupList } from "@/database/observation/groupList";
import type { Group } from "@/database/records/Group";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { storeClearing } from "@/services/stores/storeClearing";

let lastPlace: { view: string; top: number } | undefined;

function forgetPlace(): void {
  lastPlace = undefined;
}
storeClearing.subscribe(forgetPlace);
// Who opens a chat from elsewhere, such as a friend's, wants to see its row.
eventBus.on(AppEvent.OPEN_CHAT, forgetPlace);

/**
 * Keeps how far the list is scrolled while another tab of the main window is open. `view` names the folder and the
 * search; another one begins at its top.
 */
export function useLastPlace(scroller: HTMLElement | null, view: string, groups: readonly Group[]): void {
  const wanted = useRef(0);

  useLayoutEffect(() => {
    if (!scroller) return undefined;
    wanted.current = lastPlace?.view === view ? lastPlace.top : 0;
    scroller.scrollTop = 0;
    return () => {
      lastPlace = { view, top: wanted.current || scroller.scrollTop };
    };
  }, [scroller, view]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the place can lie below the rows that are loaded first
  useLayoutEffect(() => {
    if (!scroller || wanted.current === 0) return;
    scroller.scrollTop = wanted.current;
    if (groupList.isComplete) wanted.current = 0;
  }, [scroller, view, groups]);
}
