import { logFailure } from "@/foundation/logFailure";
import { ChatIcon } from "@/kit/icons/ChatIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { RouteName } from "@/kit/navigation/RouteName";
import { onDemand } from "@/kit/onDemand";
import { groupWorkingTimePort } from "@/kit/pickers/pickerPorts";
import { downloadPort } from "@/kit/web/downloadPort";
import type { Feature } from "@/services/Feature";
import { MainTab } from "@/services/MainTab";
import { downloadWithShortName } from "./downloads/downloadFile";
import { showAllChats } from "./folders/showFolder";
import { useFolderEntries } from "./folders/useFolderEntries";
import { clearDrafts } from "./input/drafts";
import { useWorkingTimes } from "./list/useWorkingTimes";
import { handleNotificationClick } from "./notifications/handleNotificationClick";
import { ChatTab } from "./windows/ChatTab";
import { packWindows } from "./windows/windowCount";

export const chat: Feature = {
  install() {
    downloadPort.fill({ downloadWithShortName });
    groupWorkingTimePort.fill({ useWorkingTimes });
    window.desktopBridge.onClickNotification("on_click_notification", (type, data) => {
      handleNotificationClick(type, data).catch((error) => logFailure("handleNotificationClick", error));
    });
  },
  start: packWindows,
  clear: clearDrafts,
  screens: { [RouteName.CHAT]: onDemand(() => import("./conversation/ChatRoute"), "ChatRoute") },
  modals: {
    [ModalName.SEND_FILE_MESSAGE_MODAL]: onDemand(
      () => import("./attachments/SendFileMessageModal"),
      "SendFileMessageModal",
    ),
    [ModalName.REACTION_DETAIL]: onDemand(
      () => import("./reactions/ReactionDetailBottomSheet"),
      "ReactionDetailBottomSheet",
    ),
    [ModalName.PREVIEW_MEDIA_MODAL]: onDemand(() => import("./viewer/PreviewMediaModal"), "PreviewMediaModal"),
    [ModalName.DOWNLOAD_FILE_OPTION_MODAL]: onDemand(
      () => import("./downloads/DownloadFileOptionModal"),
      "DownloadFileOptionModal",
    ),
  },
  mainTabs: [
    {
      tab: MainTab.CHAT,
      labelKey: "title_folder_chat_default",
      Icon: ChatIcon,
      // Every start of a signed-in user shows it, so loading it on demand would only delay it.
      Content: ChatTab,
      onPress: showAllChats,
      useSubEntries: useFolderEntries,
    },
  ],
};
