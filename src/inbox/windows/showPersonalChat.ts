/*
 * Brings a person's chat into window 0 and focuses it, then starts loading its detail and
 * messages. The selected groups live in the chat store, while the focus, the partner and the draft
 * go to the app store.
 */
import { isOwnUser } from "@/database/records/personNames";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { appStore } from "@/foundation/state/appStore";
import { changeFocusedGroupId, changeOptionStatus, DesktopOptionType } from "@/foundation/state/desktopSlice";
import {
  assignGroupToWindow,
  fetchGroupDetail,
  fetchGroupMessages,
  getChatStore,
  makeMyselfDraftGroup,
  makePersonalDraftGroup,
} from "@/messaging";
import type { ChatPartner } from "@/people";
import { MainTab } from "@/services/MainTab";

/** Opens the chat with a person in the first window. Before its first message, a draft of the group is used. */
export function showPersonalChat(partner: ChatPartner): void {
  const { group_id: groupId, user } = partner;
  const groupDraft = isOwnUser(user) ? makeMyselfDraftGroup(partner) : makePersonalDraftGroup(partner);

  eventBus.emit(AppEvent.OPEN_CHAT, MainTab.CHAT);
  eventBus.emit(AppEvent.SCROLL_TO_GROUP, { groupId });
  // `assignGroupToWindow` returns the whole list of window slots, so it replaces the former
  // selection. Index 0 is the first window.
  getChatStore().setSelectedGroups(assignGroupToWindow(groupId, 0));
  appStore.dispatch(changeFocusedGroupId(groupId));
  appStore.dispatch(
    changeOptionStatus({ isVisible: false, optionType: DesktopOptionType.USER, userId: user.id, groupId, groupDraft }),
  );
  // Neither load is waited for, so the function returns while both may still be running.
  void fetchGroupDetail(groupId);
  void fetchGroupMessages(groupId);
}
