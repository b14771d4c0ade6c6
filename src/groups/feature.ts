/*
 * Registers the dialogs for groups and folders under their modal names. Each entry hands onDemand
 * a function with a dynamic import, so the dialog's module is not loaded along with this one.
 */
import { ModalName } from "@/kit/modals/ModalName";
import { onDemand } from "@/kit/onDemand";
import type { Feature } from "@/services/Feature";

/**
 * The string after each import is the name under which the module exports its component, as with
 * PassAdminModal. It can differ from the modal's name: CREATE_CHANNEL_MODAL leads to
 * CreateChatChannelModal. Renaming a component therefore means changing its string here too.
 */
export const groups: Feature = {
  modals: {
    [ModalName.CHAT_OPTION_MODAL]: onDemand(() => import("./panel/ChatOptionModal"), "ChatOptionModal"),
    [ModalName.MEDIA_FILE_LINK_MODAL]: onDemand(
      () => import("./storage/MediaFileLinkStorageModal"),
      "MediaFileLinkStorageModal",
    ),
    [ModalName.CREATE_GROUP_CHAT_MODAL]: onDemand(() => import("./forms/CreateGroupChatModal"), "CreateGroupChatModal"),
    [ModalName.WORKING_TIME_MODAL]: onDemand(() => import("./forms/WorkingTimeModal"), "WorkingTimeModal"),
    [ModalName.GROUP_TRANSLATE_SETTING_MODAL]: onDemand(
      () => import("./forms/GroupTranslateSettingModal"),
      "GroupTranslateSettingModal",
    ),
    [ModalName.CREATE_CHANNEL_MODAL]: onDemand(
      () => import("./folders/CreateChatChannelModal"),
      "CreateChatChannelModal",
    ),
    [ModalName.PASS_ADMIN_MODAL]: onDemand(() => import("./folders/PassAdminModal"), "PassAdminModal"),
    [ModalName.MEMBER_LIST_MODAL]: onDemand(() => import("./members/MemberListModal"), "MemberListModal"),
    [ModalName.ADD_MEMBER_TO_GROUP_MODAL]: onDemand(
      () => import("./members/AddMemberToGroupModal"),
      "AddMemberToGroupModal",
    ),
  },
};
