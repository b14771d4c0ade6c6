import { appStore } from "@/foundation/state/appStore";
import {
  changeFocusedGroupId,
  changeOptionStatus,
  DesktopOptionType,
  selectOptionState,
} from "@/foundation/state/desktopSlice";
import { assignGroupToWindow, fetchGroupDetail, fetchGroupMessages, getChatStore } from "@/messaging";
import { getWindowCount, toSlots } from "./windowCount";

/** Shows the group in the first empty window, or in the first one if none is empty, and focuses it. */
export function openGroupInWindow(groupId: string): void {
  const { selectedGroups, setSelectedGroups } = getChatStore();
  if (!selectedGroups.includes(groupId)) {
    void fetchGroupDetail(groupId);
    void fetchGroupMessages(groupId);
    const firstEmpty = toSlots(selectedGroups, getWindowCount()).indexOf("");
    setSelectedGroups(assignGroupToWindow(groupId, Math.max(firstEmpty, 0)));

    const { isVisible, groupDraft } = selectOptionState(appStore.getState());
    appStore.dispatch(changeOptionStatus({ isVisible, optionType: DesktopOptionType.GROUP, groupId, groupDraft }));
  }
  appStore.dispatch(changeFocusedGroupId(groupId));
}
