import { ChannelId } from "@/database/records/ChannelId";
import { appStore } from "@/foundation/state/appStore";
import { changeOptionStatus, DesktopOptionType, setFolderId, setSearchKeyWord } from "@/foundation/state/desktopSlice";
import { ChatIcon } from "@/kit/icons/ChatIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { onDemand } from "@/kit/onDemand";
import { downloadPort } from "@/kit/web/downloadPort";
import type { Feature } from "@/services/Feature";
import { MainTab } from "@/services/MainTab";
import { downloadWithShortName } from "./downloads/downloadFile";

function showAllChats(): void {
  appStore.dispatch(setFolderId(ChannelId.CHANNEL_DEFAULT));
  appStore.dispatch(changeOptionStatus({ isVisible: false, optionType: DesktopOptionType.GROUP }));
  appStore.dispatch(setSearchKeyWord(""));
}

export const chat: Feature = {
  install() {
    downloadPort.fill({ downloadWithShortName });
  },
  modals: {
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
      Content: onDemand(() => import("./windows/IntroPanel"), "IntroPanel"),
      onPress: showAllChats,
    },
  ],
};
