/** The questions and actions of the option rows. After a failure, panel and windows stay open. */
import { getGroupHeading } from "@/database/records/groupNames";
import { format } from "@/foundation/format";
import { appStore } from "@/foundation/state/appStore";
import { closeSidePanel } from "@/foundation/state/closeSidePanel";
import { changeFocusedGroupId, GROUP_LIST } from "@/foundation/state/desktopSlice";
import { TwoButtonLayout } from "@/kit/buttons/MyTwoButtonBar";
import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { showAlert } from "@/kit/dialogs/showAlert";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextSm } from "@/kit/text/variants";
import { translator } from "@/locales/translator";
import { deleteGroup, fetchGroupList, finishGroup, getChatStore, leaveGroup } from "@/messaging";
import { blockFriend, syncUserProfile } from "@/people";
import type { CardProperties } from "./panelPieces";

/**
 * The functions below call this when they run, not while the module loads, so texts are looked up
 * at the time of the press.
 */
const { t } = translator;

/**
 * Used once a group is gone for the user. It clears the whole selection, so chats of other groups
 * close too, and the focus moves to the group list.
 */
function closeAllChats(): void {
  closeSidePanel();
  getChatStore().setSelectedGroups([]);
  appStore.dispatch(changeFocusedGroupId(GROUP_LIST));
}

/**
 * The row is shown to everyone, so the check for admins has to be made here. Others get an
 * explanation instead of the window.
 */
export function changeWorkingTime({ group, standing }: CardProperties): void {
  if (standing.isAdmin) modalManager.open(ModalName.WORKING_TIME_MODAL, { groupId: group.id });
  else showAlert({ message: t("title_chat_option_item_working_time_alert"), buttonType: TwoButtonLayout.RIGHT });
}

export const askToLeave = ({ group }: CardProperties): void =>
  askToConfirm({
    title: t("title_chat_leave_group_confirm"),
    // As content, because an alert's `message` is parsed as markup, and the name comes from another person.
    renderContent: <TextSm autolink={false}>{format(t("title_chat_leave_group_des"), getGroupHeading(group))}</TextSm>,
    cancelLabel: "btn_chat_leave_group_confirm_cancel",
    confirmLabel: "btn_chat_leave_group_confirm_ok",
    async onConfirm() {
      // The chats close just after a successful leave; otherwise the user stays where they were.
      if (await leaveGroup(group.id)) closeAllChats();
    },
  });

/**
 * Needs the partner's id from the standing, so it suits personal chats alone, which is where its
 * row is shown.
 */
export const askToBlock = ({ standing: { partnerId } }: CardProperties): void =>
  askToConfirm({
    title: t("title_user_block_user_title"),
    message: t("title_user_block_user_confirm"),
    cancelLabel: "btn_alert_dialog_cancel",
    confirmLabel: "btn_alert_dialog_confirm",
    async onConfirm() {
      // The profile is synced after the block has succeeded, so that it can reflect the new state.
      // The chat stays open.
      if (await blockFriend({ uid: partnerId })) await syncUserProfile(partnerId);
    },
  });

export const askToEndChat = ({ group }: CardProperties): void =>
  askToConfirm({
    title: t("title_end_chat_confirm_title"),
    message: t("title_end_chat_confirm_description"),
    cancelLabel: "btn_app_cancel",
    confirmLabel: "btn_end_chat_confirm",
    // The result is dropped and no chat is closed, unlike after leaving or deleting.
    onConfirm: () => void finishGroup(group.id),
  });

export const askToDelete = ({ group }: CardProperties): void =>
  askToConfirm({
    message: t("title_delete_group_confirm"),
    cancelLabel: "btn_app_cancel",
    confirmLabel: "btn_app_confirm",
    async onConfirm() {
      // A failed deletion ends here, with the chats and the list untouched.
      if (!(await deleteGroup(group.id))) return;
      // Before the fetch, because the user may open another chat during it.
      closeAllChats();
      // Comes last, so a slow or failing fetch can't keep the deleted group's chat on screen.
      await fetchGroupList();
    },
  });
