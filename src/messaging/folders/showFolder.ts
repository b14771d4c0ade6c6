/*
 * Switches the chat list to a folder, closing the side panel and ending a message search on the
 * way. `showFolder` also empties the selection of groups, which `showAllChats` leaves alone.
 */
import { ChannelId } from "@/database/records/ChannelId";
import { appStore } from "@/foundation/state/appStore";
import { closeSidePanel } from "@/foundation/state/closeSidePanel";
import { endMessageSearch, setFolderId } from "@/foundation/state/desktopSlice";
import { getChatStore } from "@/messaging/store/chatStore";

function showTab(folderId: string): void {
  appStore.dispatch(setFolderId(folderId));
  closeSidePanel();
  appStore.dispatch(endMessageSearch());
}

export const showAllChats = (): void => showTab(ChannelId.CHANNEL_DEFAULT);

export function showFolder(folderId: string): void {
  showTab(folderId);
  getChatStore().setSelectedGroups([]);
}
