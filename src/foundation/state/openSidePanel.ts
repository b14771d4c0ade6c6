import { appStore } from "./appStore";
import { changeFocusedGroupId, changeOptionStatus, DesktopOptionType, selectOptionState } from "./desktopSlice";

/** Shows one of the panel's screens over the group's chat, and gives it the keyboard. Keeps the draft of a new chat. */
export function openSidePanel(groupId: string, optionType = DesktopOptionType.GROUP, messageExtendId?: number): void {
  const { groupDraft } = selectOptionState(appStore.getState());
  appStore.dispatch(changeOptionStatus({ isVisible: true, optionType, groupId, groupDraft, messageExtendId }));
  appStore.dispatch(changeFocusedGroupId(groupId));
}
