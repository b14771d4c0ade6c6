import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { closeSidePanel } from "@/foundation/state/closeSidePanel";
import { openGroupInWindow } from "@/inbox";
import { translator } from "@/locales/translator";
import { fetchGroupCagendarDetail } from "@/messaging";
import { MainTab } from "@/services/MainTab";
import { underOverlay } from "@/services/requests/underOverlay";

/** The service makes an item's chat known only when it is asked for it. Returns whether the chat was opened. */
export const enterChatRoom = (groupId: string): Promise<boolean> =>
  underOverlay("enterChatRoom", async () => {
    if (!(await fetchGroupCagendarDetail(groupId))) throw new Error(translator.t("error_planner_chat_unavailable"));
    eventBus.emit(AppEvent.OPEN_CHAT, MainTab.CHAT);
    // One that was left open over another chat would come along, and cover this one.
    closeSidePanel(groupId);
    openGroupInWindow(groupId);
  });
