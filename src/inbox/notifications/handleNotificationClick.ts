import { closeBoard } from "@/chat";
import { GroupType } from "@/database/records/GroupType";
import { getLastReadNumber } from "@/database/records/getGroupUnreadCount";
import { getGroup } from "@/database/repositories/groups";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { appStore } from "@/foundation/state/appStore";
import { closeSidePanel } from "@/foundation/state/closeSidePanel";
import { changeFocusedGroupId, DesktopOptionType } from "@/foundation/state/desktopSlice";
import { hasToken } from "@/foundation/storage/session";
import { assignGroupToWindow, fetchGroupDetail, fetchGroupMessages, getChatStore, NotificationKind } from "@/messaging";
import { MainTab } from "@/services/MainTab";

const groupIdOf = (data: unknown): string =>
  typeof data === "object" && data && "id" in data && typeof data.id === "string" ? data.id : "";

/**
 * Opens the message's chat in the first window. The notification may be from an earlier user's session, so only its
 * group id is used, and only if the present user has that group.
 */
export async function handleNotificationClick(type: string, data: unknown): Promise<void> {
  const groupId = groupIdOf(data);
  if (type !== NotificationKind.MESSAGE || !groupId || !hasToken()) return;

  const sessionNumber = getSessionNumber();
  const group = (await getGroup(groupId)) ?? (await fetchGroupDetail(groupId));
  if (!group || sessionNumber !== getSessionNumber()) return;

  closeBoard();
  eventBus.emit(AppEvent.OPEN_CHAT, MainTab.CHAT);
  // For a chat that is open. First, because it then opens anew if it moves from another window to this one.
  eventBus.emit(AppEvent.SCROLL_TO_UNREAD, { groupId, lastReadNumber: getLastReadNumber(group) });
  getChatStore().setSelectedGroups(assignGroupToWindow(groupId, 0));
  appStore.dispatch(changeFocusedGroupId(groupId));
  closeSidePanel(groupId, group.group_type === GroupType.PERSONAL ? DesktopOptionType.USER : DesktopOptionType.GROUP);
  await fetchGroupMessages(groupId);
}
