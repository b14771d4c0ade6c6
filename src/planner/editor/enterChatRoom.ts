import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { closeSidePanel } from "@/foundation/state/closeSidePanel";
import { openGroupInWindow } from "@/inbox";
import { translator } from "@/locales/translator";
import { fetchGroupCagendarDetail } from "@/messaging";
import { MainTab } from "@/services/MainTab";
import { underOverlay } from "@/services/requests/underOverlay";

/** Fetches an item's chat, which is not in the group list before, and opens it. Returns whether that succeeded. */
export const enterChatRoom = (groupId: string): Promise<boolean> =>
  underOverlay("enterChatRoom", async () => {
    if (!(await fetchGroupCagendarDetail(groupId))) throw new Error(translator.t("error_planner_chat_unavailable"));
    eventBus.emit(AppEvent.OPEN_CHAT, MainTab.CHAT);
    // Otherwise a side panel that was open over another chat would cover this one.
    closeSidePanel(groupId);
    openGroupInWindow(groupId);
  });
