/** Requests to scroll to a chat. They are kept until the list is mounted, which may need a change of the tab first. */
import { useEffect } from "react";
import { create } from "zustand";
import { groupList } from "@/database/observation/groupList";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";

const useRequestedGroupId = create<string>(() => "");

export const keepScrollRequests = (): (() => void) =>
  eventBus.on(AppEvent.SCROLL_TO_GROUP, ({ groupId }) => useRequestedGroupId.setState(groupId));

/**
 * `scrollTo` returns whether the list contains the chat. If not, it is tried again when more groups have been loaded.
 */
export function useScrollRequest(scrollTo: (groupId: string) => boolean): void {
  const groupId = useRequestedGroupId();
  useEffect(() => {
    if (groupId && (scrollTo(groupId) || groupList.isComplete)) useRequestedGroupId.setState("");
  });
}
