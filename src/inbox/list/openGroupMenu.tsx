/*
 * Builds the menu of a group and carries out the chosen entry. `openGroupMenu` takes the options
 * from `getGroupOptions`, gives each a name, icon and colour, and passes them to the menu; a press
 * comes back to `runOption`. Most entries act at once, while leaving and deleting go through
 * `askFirst`. The menu keeps the group as it was on opening, so an entry does what its label said
 * even if the group has changed since.
 */
import { toggleLock } from "@/chat";
import type { Group } from "@/database/records/Group";
import { GroupType } from "@/database/records/GroupType";
import { getGroupTitle } from "@/database/records/groupNames";
import { assertNever } from "@/foundation/assertNever";
import { format } from "@/foundation/format";
import { appStore } from "@/foundation/state/appStore";
import { changeFocusedGroupId, GROUP_LIST, selectFocusedGroupId } from "@/foundation/state/desktopSlice";
import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { type MenuProperties, openMenu } from "@/kit/dialogs/openMenu";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { BellIcon } from "@/kit/icons/BellIcon";
import { BellOffIcon } from "@/kit/icons/BellOffIcon";
import { LockIcon } from "@/kit/icons/LockIcon";
import { PencilIcon } from "@/kit/icons/PencilIcon";
import { PinIcon } from "@/kit/icons/PinIcon";
import { SettingsIcon } from "@/kit/icons/SettingsIcon";
import { SignOutIcon } from "@/kit/icons/SignOutIcon";
import { TrashIcon } from "@/kit/icons/TrashIcon";
import { UnlockIcon } from "@/kit/icons/UnlockIcon";
import { UnpinIcon } from "@/kit/icons/UnpinIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextSm } from "@/kit/text/variants";
import type { Theme } from "@/kit/theme/themes";
import { type TextKey, translator } from "@/locales/translator";
import { deleteGroup, leaveGroup, muteGroup, pinGroup } from "@/messaging";
import { MuteDuration } from "@/services/api/chat/memberOperations";
import { withoutOverlay } from "@/services/requests/underOverlay";
import { GroupOption, getGroupOptions, getGroupOptionTitle } from "./GroupOption";

const { t } = translator;

/**
 * Needs an entry for each option, since `openGroupMenu` renders whatever it finds here as a
 * component. The icons show what a press does, like the names: the crossed-out bell turns
 * notifications off.
 */
const ICONS = {
  [GroupOption.PIN_CHAT]: PinIcon,
  [GroupOption.UNPIN_CHAT]: UnpinIcon,
  [GroupOption.OFF_NOTIFICATION]: BellOffIcon,
  [GroupOption.ON_NOTIFICATION]: BellIcon,
  [GroupOption.LOCK_GROUP]: LockIcon,
  [GroupOption.UNLOCK_GROUP]: UnlockIcon,
  [GroupOption.SETTING_GROUP]: SettingsIcon,
  [GroupOption.EDIT_GROUP]: PencilIcon,
  [GroupOption.LEAVE_GROUP]: SignOutIcon,
  [GroupOption.DELETE_GROUP]: TrashIcon,
};

/**
 * Shared by leaving and deleting, which differ in texts and operation. `act` has the type of
 * `leaveGroup`, so an operation passed here must accept a group id and the overlay option. The
 * question's placeholder is filled with the group's title.
 */
function askFirst(group: Group, title: TextKey, question: TextKey, act: typeof leaveGroup): void {
  askToConfirm({
    title: t(title),
    // As content, because an alert's `message` is parsed as markup, and the name comes from another person.
    renderContent: <TextSm autolink={false}>{format(t(question), getGroupTitle(group))}</TextSm>,
    cancelLabel: "btn_chat_leave_group_confirm_cancel",
    confirmLabel: "btn_chat_leave_group_confirm_ok",
    // Runs on confirmation only. The focus is looked up at that moment, not when the question was
    // opened, and it is moved before the operation starts. If another chat has the focus, it stays
    // there.
    onConfirm() {
      // What is typed while the open chat goes must reach no other one, and the arrows work in the list at once.
      if (selectFocusedGroupId(appStore.getState()) === group.id) appStore.dispatch(changeFocusedGroupId(GROUP_LIST));
      // Under an overlay, the beginning of what is typed next in the open chat would be lost.
      void act(group.id, withoutOverlay);
    },
  });
}

/**
 * The results differ from case to case, from promises to nothing, hence `unknown`; the menu's
 * handler just passes them on.
 */
function runOption(option: GroupOption, group: Group, folderId: string): unknown {
  switch (option) {
    case GroupOption.PIN_CHAT:
    case GroupOption.UNPIN_CHAT:
      // One call serves both directions: true pins and false unpins, within the folder whose list
      // the menu was opened from.
      return pinGroup(group.id, folderId, option === GroupOption.PIN_CHAT);
    case GroupOption.OFF_NOTIFICATION:
      return muteGroup(group.id, MuteDuration.FOREVER);
    case GroupOption.ON_NOTIFICATION:
      return muteGroup(group.id, MuteDuration.NONE);
    case GroupOption.LOCK_GROUP:
    case GroupOption.UNLOCK_GROUP:
      // The flag is true for UNLOCK_GROUP, the reverse of the pin case above, where true goes with
      // setting the pin.
      return toggleLock(group.id, option === GroupOption.UNLOCK_GROUP);
    case GroupOption.SETTING_GROUP:
      return showFeatureDevelopingAlert();
    case GroupOption.EDIT_GROUP:
      // The group's id tells the dialog which memo folder to edit. EDIT_GROUP is offered for
      // MYSELF_FOLDER groups alone.
      return modalManager.open(ModalName.CREATE_MEMO_MODAL, { groupId: group.id });
    case GroupOption.LEAVE_GROUP:
      // Returns as soon as the question is shown; the leaving itself starts from `onConfirm`.
      return askFirst(group, "title_chat_leave_group_confirm", "title_chat_leave_group_des", leaveGroup);
    case GroupOption.DELETE_GROUP:
      return askFirst(group, "title_chat_delete_group_confirm", "title_chat_delete_group_confirm_desc", deleteGroup);
    default:
      return assertNever(option);
  }
}

export function openGroupMenu(
  group: Group,
  folderId: string,
  place: Pick<MenuProperties, "left" | "top" | "width" | "isPointed">,
  colors: Theme["color"],
): void {
  // `hidesDelete` is left at false, so a memo folder's menu ends with DELETE_GROUP.
  const datas = getGroupOptions(group).map((option) => {
    const Icon = ICONS[option];
    // The two entries that ask for confirmation are also set apart by the accent colour, on icon
    // and name alike.
    const isFinal = option === GroupOption.LEAVE_GROUP || option === GroupOption.DELETE_GROUP;
    const color = isFinal ? colors.accents.primary : colors.text[80];
    const name = t(getGroupOptionTitle(option, group.group_type === GroupType.MYSELF_FOLDER));
    return { option, name, icon: <Icon size={20} color={color} />, nameStyle: { color } };
  });
  // `place` goes through unchanged: a right click gives the pointer's height, the menu key the
  // lower edge of the row.
  openMenu({ ...place, datas, onPress: ({ option }) => runOption(option, group, folderId) });
}
