import { appStore } from "./appStore";
import { changeOptionStatus, DesktopOptionType, selectOptionState } from "./desktopSlice";

/** The draft stays: a window may be showing that chat. */
export function closeSidePanel(groupId?: string, optionType = DesktopOptionType.GROUP): void {
  const { groupDraft } = selectOptionState(appStore.getState());
  appStore.dispatch(changeOptionStatus({ isVisible: false, optionType, groupId, groupDraft }));
}
