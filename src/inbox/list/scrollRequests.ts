/** A request to scroll to a chat is kept until the list can serve it: the list may mount only with the change of tab. */
import { useEffect } from "react";
import { create } from "zustand";
import { groupList } from "@/database/observation/groupList";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";

const useRequestedGroupId = create<string>(() => "");

export const keepScrollRequests = (): (() => void) =>
  eventBus.on(AppEvent.SCROLL_TO_GROUP, ({ groupId }) => useRequestedGroupId.setState(groupId));

/** `scrollTo` returns whether the list holds that chat. One that it lacks may still come with the rest of the groups. */
export function useScrollRequest(scrollTo: (groupId: string) => boolean): void {
  const groupId = useRequestedGroupId();
  useEffect(() => {
    if (groupId && (scrollTo(groupId) || groupList.isComplete)) useRequestedGroupId.setState("");
  });
}
