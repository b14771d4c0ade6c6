import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { closeSidePanel } from "@/foundation/state/closeSidePanel";
import { openGroupInWindow } from "@/inbox";
import { translator } from "@/locales/translator";
import { fetchGroupCagendarDetail } from "@/messaging";
import { MainTab } from "@/services/MainTab";
import { underOverlay } from "@/services/requests/underOverlay";

/** Fetches an item's chat, which is not in the group list before, and opens it. Returns whether it is open. */
export async function enterChatRoom(groupId: string): Promise<boolean> {
  let isOpen = false;
  await underOverlay("enterChatRoom", async (hasLeft) => {
    if (!(await fetchGroupCagendarDetail(groupId))) throw new Error(translator.t("error_planner_chat_unavailable"));
    if (hasLeft()) return;
    eventBus.emit(AppEvent.OPEN_CHAT, MainTab.CHAT);
    // Otherwise a side panel that was open over another chat would cover this one.
    closeSidePanel(groupId);
    openGroupInWindow(groupId);
    isOpen = true;
  });
  return isOpen;
}
