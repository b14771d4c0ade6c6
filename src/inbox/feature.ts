/*
 * Describes the inbox as a feature: install() connects it to the people feature, the scroll
 * requests, deleted folders and clicked notifications, start packs the windows, and one main tab
 * shows the chats.
 */
import { logFailure } from "@/foundation/logFailure";
import { ChatIcon } from "@/kit/icons/ChatIcon";
import { showAllChats } from "@/messaging";
import { personalChatPort } from "@/people";
import type { Feature } from "@/services/Feature";
import { MainTab } from "@/services/MainTab";
import { leaveDeletedFolder } from "./folders/leaveDeletedFolder";
import { useFolderEntries } from "./folders/useFolderEntries";
import { keepScrollRequests } from "./list/scrollRequests";
import { handleNotificationClick } from "./notifications/handleNotificationClick";
import { ChatTab } from "./windows/ChatTab";
import { showPersonalChat } from "./windows/showPersonalChat";
import { packWindows } from "./windows/windowCount";

export const inbox: Feature = {
  install() {
    // Gives the people feature its way to open a personal chat, which is implemented here.
    personalChatPort.fill(showPersonalChat);
    keepScrollRequests();
    leaveDeletedFolder();
    window.desktopBridge.onClickNotification("on_click_notification", (type, data) => {
      // The handler works asynchronously and nobody awaits it here, so without this catch a
      // failure would end as an unhandled rejection.
      handleNotificationClick(type, data).catch((error) => logFailure("handleNotificationClick", error));
    });
  },
  start: packWindows,
  mainTabs: [
    {
      tab: MainTab.CHAT,
      labelKey: "title_folder_chat_default",
      Icon: ChatIcon,
      // Not loaded on demand, because every start of a signed-in user shows it.
      Content: ChatTab,
      onPress: showAllChats,
      useSubEntries: useFolderEntries,
    },
  ],
};
