/*
 * Builds the menu entries for the memos and the user's folders, and marks the one that the chat
 * list shows. A press changes the selected folder in the store, and the hook reads it back from
 * there to move the mark.
 */
import { ChannelId } from "@/database/records/ChannelId";
import { selectFolderId } from "@/foundation/state/desktopSlice";
import { useAppSelector } from "@/foundation/state/storeHooks";
import { chooseWindowCount } from "@/inbox/windows/windowCount";
import { FolderIcon } from "@/kit/icons/FolderIcon";
import { MemoIcon } from "@/kit/icons/MemoIcon";
import { useTranslator } from "@/locales/translator";
import { showFolder, useTabFolders } from "@/messaging";
import type { MenuSubEntry } from "@/services/MainTab";

const MEMO_WINDOW_WIDTH = 985;

function showMemos(): void {
  chooseWindowCount(1);
  window.desktopBridge.resizeWindow(MEMO_WINDOW_WIDTH);
  showFolder(ChannelId.CHANNEL_INDEX);
}

/** The entries below "Chat" in the left menu: the memos, then the user's folders. */
export function useFolderEntries(): MenuSubEntry[] {
  const { t } = useTranslator();
  const shownId = useAppSelector(selectFolderId);
  // A folder's `type` is its id: it is compared with the selected id and passed to `showFolder`.
  const { tabFolders } = useTabFolders({ withoutPseudoTabs: true });

  // The mark is set in a last pass over memos and folders alike. If the selected folder is not
  // among them, as with the default tab, no entry is marked.
  return [
    { id: ChannelId.CHANNEL_INDEX, label: t("title_message_action_memo"), Icon: MemoIcon, onPress: showMemos },
    ...tabFolders.map(({ type, name }) => ({
      id: type,
      label: name,
      Icon: FolderIcon,
      onPress: () => showFolder(type),
    })),
  ].map((entry) => ({ ...entry, isSelected: entry.id === shownId }));
}
