/*
 * Turns stored folders into the row of tabs above the chat list's folders. The folders are split
 * by the sign of `pinned`, each part is sorted by its own key, and the result is mapped to tabs
 * with a translated or stored name. The optional friend and open chat tabs are put in front and
 * have no icon.
 */
import type { ComponentType } from "react";
import { ChannelId } from "@/database/records/ChannelId";
import type { GroupFolder } from "@/database/records/GroupFolder";
import { ChatIcon } from "@/kit/icons/ChatIcon";
import type { IconProperties } from "@/kit/icons/createIcon";
import { FolderIcon } from "@/kit/icons/FolderIcon";
import { MemoIcon } from "@/kit/icons/MemoIcon";
import { translator } from "@/locales/translator";

export interface FolderTab {
  /** A folder's id, or a `ChannelId`. */
  type: string;
  name: string;
  icon?: ComponentType<IconProperties>;
}

const { t } = translator;

/**
 * A folder without a date counts as created in 1970, so it leads the unpinned ones.
 */
const creationTimeOf = (folder: GroupFolder) => new Date(folder.created_at ?? 0).getTime();

function toTab({ id: type, name = "" }: GroupFolder): FolderTab {
  // The two built-in channels are named by the current language, whatever name the folder carries.
  if (type === ChannelId.CHANNEL_INDEX) return { type, name: t("title_folder_chat_myself"), icon: MemoIcon };
  if (type === ChannelId.CHANNEL_DEFAULT) return { type, name: t("title_folder_chat_default"), icon: ChatIcon };
  return { type, name, icon: FolderIcon };
}

/** Returns the pinned folders by position, then the others, the oldest first. A folder without `pinned` has no tab. */
export function buildFolderTabs(
  folders: readonly GroupFolder[],
  withFriendTab = false,
  withOpenChatTab = false,
): FolderTab[] {
  // Position 0 is a valid pin, hence the type check instead of a test for truth. `filter` makes a
  // new array, so sorting leaves the caller's list as it was.
  const pinned = folders
    .filter(({ pinned }) => typeof pinned === "number" && pinned >= 0)
    .sort((one, other) => (one.pinned ?? 0) - (other.pinned ?? 0));
  // Any negative `pinned` means unpinned; its size has no influence on the order.
  const others = folders
    .filter(({ pinned }) => typeof pinned === "number" && pinned < 0)
    .sort((one, other) => creationTimeOf(one) - creationTimeOf(other));

  return [
    ...(withFriendTab ? [{ type: ChannelId.FRIEND, name: t("title_share_message_friend_tab") }] : []),
    ...(withOpenChatTab ? [{ type: ChannelId.OPEN_CHAT, name: t("title_folder_open_chat") }] : []),
    ...[...pinned, ...others].map(toTab),
  ];
}
