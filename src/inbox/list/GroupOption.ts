/*
 * Decides which entries a group's menu offers and which text key names each of them.
 * `getGroupOptions` reads the group's pin, lock, notification state and type and returns the
 * options in display order; `getGroupOptionTitle` then turns one option into its key. Both are
 * free of side effects, so an option is merely a value that the caller has to act on.
 */
import type { Group } from "@/database/records/Group";
import { GroupType } from "@/database/records/GroupType";
import { isGroupPinned } from "@/database/records/groupOrder";
import { assertNever } from "@/foundation/assertNever";
import type { TextKey } from "@/locales/translator";
import { isNotificationOn } from "@/messaging";

/** The entries of a row's menu. */
export enum GroupOption {
  /**
   * Each pair names the action on offer, not the present state: a pinned group gets UNPIN_CHAT.
   */
  PIN_CHAT = "PIN_CHAT",
  UNPIN_CHAT = "UNPIN_CHAT",
  OFF_NOTIFICATION = "OFF_NOTIFICATION",
  ON_NOTIFICATION = "ON_NOTIFICATION",
  LOCK_GROUP = "LOCK_GROUP",
  UNLOCK_GROUP = "UNLOCK_GROUP",
  SETTING_GROUP = "SETTING_GROUP",
  EDIT_GROUP = "EDIT_GROUP",
  LEAVE_GROUP = "LEAVE_GROUP",
  DELETE_GROUP = "DELETE_GROUP",
}

/**
 * `null` is in the element type so that `has` accepts a group without a type. Such a group is not
 * in the set and therefore gets LEAVE_GROUP.
 */
const CANNOT_BE_LEFT = new Set<GroupType | null>([GroupType.MYSELF, GroupType.PERSONAL, GroupType.SUPPORT_FOLDER]);

/**
 * `hidesDelete` matters for a MYSELF_FOLDER group alone; the other types never get DELETE_GROUP.
 */
export function getGroupOptions(group: Group, hidesDelete = false): GroupOption[] {
  const pin = isGroupPinned(group) ? GroupOption.UNPIN_CHAT : GroupOption.PIN_CHAT;
  const lock = group.is_lock ? GroupOption.UNLOCK_GROUP : GroupOption.LOCK_GROUP;
  if (group.group_type === GroupType.MYSELF_FOLDER) {
    const options = [pin, lock, GroupOption.SETTING_GROUP, GroupOption.EDIT_GROUP];
    return hidesDelete ? options : [...options, GroupOption.DELETE_GROUP];
  }

  // An unpinned group outside the set above, with notifications on, yields PIN_CHAT,
  // OFF_NOTIFICATION, SETTING_GROUP, LEAVE_GROUP. The lock computed earlier is not offered here.
  const mute = isNotificationOn(group) ? GroupOption.OFF_NOTIFICATION : GroupOption.ON_NOTIFICATION;
  const options = [pin, mute, GroupOption.SETTING_GROUP];
  return CANNOT_BE_LEFT.has(group.group_type) ? options : [...options, GroupOption.LEAVE_GROUP];
}

export function getGroupOptionTitle(option: GroupOption, isMemoFolder: boolean): TextKey {
  switch (option) {
    case GroupOption.PIN_CHAT:
      return isMemoFolder ? "title_folder_myself_option_pin" : "title_chat_room_option_pin";
    case GroupOption.UNPIN_CHAT:
      return isMemoFolder ? "title_folder_myself_option_unpin" : "title_chat_room_option_unpin";
    case GroupOption.OFF_NOTIFICATION:
      return "title_chat_option_screen_off_notification";
    case GroupOption.ON_NOTIFICATION:
      return "title_chat_option_screen_on_notification";
    case GroupOption.LOCK_GROUP:
      return "title_chat_option_item_lock";
    case GroupOption.UNLOCK_GROUP:
      return "title_chat_option_item_unlock";
    case GroupOption.SETTING_GROUP:
      return "title_chat_option_item_setting";
    case GroupOption.EDIT_GROUP:
      return "title_chat_option_item_edit";
    case GroupOption.LEAVE_GROUP:
      return "title_chat_option_item_leave";
    case GroupOption.DELETE_GROUP:
      return isMemoFolder ? "title_folder_myself_option_item_delete" : "title_chat_option_item_delete";
    default:
      // With every member handled, `option` has the type `never` here. A new member without a case
      // would keep its own type and be caught by the type check.
      return assertNever(option);
  }
}
