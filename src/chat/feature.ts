import { ChannelId } from "@/database/records/ChannelId";
import { appStore } from "@/foundation/state/appStore";
import { changeOptionStatus, DesktopOptionType, setFolderId, setSearchKeyWord } from "@/foundation/state/desktopSlice";
import { ChatIcon } from "@/kit/icons/ChatIcon";
import { onDemand } from "@/kit/onDemand";
import type { Feature } from "@/services/Feature";
import { MainTab } from "@/services/MainTab";

function showAllChats(): void {
  appStore.dispatch(setFolderId(ChannelId.CHANNEL_DEFAULT));
  appStore.dispatch(changeOptionStatus({ isVisible: false, optionType: DesktopOptionType.GROUP }));
  appStore.dispatch(setSearchKeyWord(""));
}

export const chat: Feature = {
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
