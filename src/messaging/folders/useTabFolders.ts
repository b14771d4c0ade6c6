/*
 * Gives components the stored folders along with the tabs built from them, and redraws when the
 * folders or the language change.
 */
import { ChannelId } from "@/database/records/ChannelId";
import type { GroupFolder } from "@/database/records/GroupFolder";
import { useTranslator } from "@/locales/translator";
import { useChatStore } from "@/messaging/store/chatStore";
import { buildFolderTabs, type FolderTab } from "./buildFolderTabs";

/**
 * The friend tab is not among these, so it stays even with `withoutPseudoTabs`.
 */
const PSEUDO_TABS = new Set<string>([ChannelId.CHANNEL_DEFAULT, ChannelId.CHANNEL_INDEX, ChannelId.OPEN_CHAT]);

interface TabChoice {
  withFriendTab?: boolean;
  withOpenChatTab?: boolean;
  withoutPseudoTabs?: boolean;
}

interface TabFolders {
  /**
   * All stored folders, including those that have no tab.
   */
  folders: GroupFolder[];
  tabFolders: FolderTab[];
  /**
   * The ids of `tabFolders`, in the same order.
   */
  folderIds: string[];
}

export function useTabFolders({ withFriendTab, withOpenChatTab, withoutPseudoTabs }: TabChoice): TabFolders {
  // Redraws on a change of the language, in which the built-in tabs are named.
  useTranslator();
  // `Object.values` makes a new array on each render, so it stays outside the selector, and
  // callers cannot rely on the identity of `folders`.
  const folders = Object.values(useChatStore((state) => state.groupFolders.byId));
  const tabFolders = buildFolderTabs(folders, withFriendTab, withOpenChatTab).filter(
    ({ type }) => !(withoutPseudoTabs && PSEUDO_TABS.has(type)),
  );
  return { folders, tabFolders, folderIds: tabFolders.map(({ type }) => type) };
}
