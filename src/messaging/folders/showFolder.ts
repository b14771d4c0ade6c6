import { ChannelId } from "@/database/records/ChannelId";
import { appStore } from "@/foundation/state/appStore";
import { closeSidePanel } from "@/foundation/state/closeSidePanel";
import { setFilterDate, setFolderId, setSearchKeyWord, setUserId } from "@/foundation/state/desktopSlice";
import { getChatStore } from "@/messaging/store/chatStore";

function showTab(folderId: string): void {
  appStore.dispatch(setFolderId(folderId));
  closeSidePanel();
  // While any of these is set, the results of a search stand in the list's place.
  for (const setFilter of [setUserId, setSearchKeyWord, setFilterDate]) appStore.dispatch(setFilter(""));
}

export const showAllChats = (): void => showTab(ChannelId.CHANNEL_DEFAULT);

export function showFolder(folderId: string): void {
  showTab(folderId);
  getChatStore().setSelectedGroups([]);
}
