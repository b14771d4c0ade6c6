import { appStore } from "./appStore";
import { changeOptionStatus, DesktopOptionType, selectOptionState } from "./desktopSlice";

/** Keeps the draft of a new chat in the panel's state, since a chat window may be showing it. */
export function closeSidePanel(groupId?: string, optionType = DesktopOptionType.GROUP): void {
  const { groupDraft } = selectOptionState(appStore.getState());
  appStore.dispatch(changeOptionStatus({ isVisible: false, optionType, groupId, groupDraft }));
}
