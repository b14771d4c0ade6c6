/*
 * Describes to the app what the boards contribute: a side panel for the chat, the tab for open
 * chats, and their modals. The components are wrapped in onDemand with a dynamic import, so their
 * code is loaded apart from this module, and the string after the import names the export to use.
 * A static import of one of them here would pull its code in at once.
 */
import { boardPanelPort } from "@/chat";
import { GlobeIcon } from "@/kit/icons/GlobeIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { onDemand } from "@/kit/onDemand";
import type { Feature } from "@/services/Feature";
import { MainTab } from "@/services/MainTab";
import { menuEntryPresses } from "./directory/menuEntryPresses";

/**
 * Importing this object does not fill the panel port, which happens only when install is called. A
 * modal needs an entry under its ModalName to be shown by modalManager.open, and where these
 * entries are spread after others, as in the editor's tests, they win for the same name.
 */
export const boards: Feature = {
  install: () => boardPanelPort.fill(onDemand(() => import("./panel/PostSidePanel"), "PostSidePanel")),
  mainTabs: [
    {
      tab: MainTab.OPEN_CHAT,
      labelKey: "title_folder_open_chat",
      Icon: GlobeIcon,
      Content: onDemand(() => import("./directory/OpenChatScreen"), "OpenChatScreen"),
      onPress: menuEntryPresses.next,
    },
  ],
  modals: {
    [ModalName.CREATE_OPEN_GROUP_MODAL]: onDemand(() => import("./creation/CreateOpenChatForm"), "CreateOpenChatForm"),
    [ModalName.OVERVIEW_OPEN_CHAT_MODAL]: onDemand(() => import("./joining/OpenChatOverview"), "OpenChatOverview"),
    [ModalName.ANONYMOUS_PROFILE_MODAL]: onDemand(
      () => import("./profiles/AnonymousProfileList"),
      "AnonymousProfileList",
    ),
    [ModalName.CREATE_ANONYMOUS_MODAL]: onDemand(
      () => import("./profiles/CreateAnonymousProfile"),
      "CreateAnonymousProfile",
    ),
    [ModalName.SEARCH_OPEN_CHAT_FILTER_MODAL]: onDemand(
      () => import("./directory/SearchOpenChatFilter"),
      "SearchOpenChatFilter",
    ),
    [ModalName.SETTING_OPEN_CHAT_MODAL]: onDemand(
      () => import("./settings/OpenChatSettingForm"),
      "OpenChatSettingForm",
    ),
    [ModalName.EVENT_LIST_MODAL]: onDemand(() => import("./panel/EventListModal"), "EventListModal"),
    [ModalName.CATEGORIES_LIST_MODAL]: onDemand(
      () => import("./categories/CategoriesListModal"),
      "CategoriesListModal",
    ),
    [ModalName.CATEGORY_EDIT_MODAL]: onDemand(() => import("./categories/CategoryEditModal"), "CategoryEditModal"),
    [ModalName.CREATE_EVENT_MODAL]: onDemand(() => import("./editor/CreateEventModal"), "CreateEventModal"),
    [ModalName.EVENT_DETAIL_MODAL]: onDemand(() => import("./detail/EventDetailModal"), "EventDetailModal"),
  },
};
