import { useMemo, useState, useSyncExternalStore } from "react";
import { groupList } from "@/database/observation/groupList";
import { ChannelId } from "@/database/records/ChannelId";
import type { Group } from "@/database/records/Group";
import { GroupType } from "@/database/records/GroupType";
import { placePinnedGroups } from "@/database/records/groupOrder";
import { isGroupInTab } from "@/database/records/isGroupInTab";
import { normalizeForSearch } from "@/formats/searchText";
import { useObserved } from "./useObserved";

interface GroupListOptions {
  /** A `ChannelId` or the id of a support folder. Without it, all groups are listed. */
  folderId?: string;
  textSearch?: string;
  /** For badge counts: the default tab then contains all groups except open chats. */
  isBadgeCalculate?: boolean;
  group_type?: GroupType;
  /** Further conditions. Pass the same array each time, since a new one causes a new list of groups. */
  query?: readonly ((group: Group) => boolean)[];
  /** Limits the list to the most recently active groups, before pinned ones are put in their positions. */
  limit?: number;
  needSortByPinned?: boolean;
}

/** The groups that are not hidden, the most recently active first. While `isLoading`, the list may still be empty. */
export function useGroupList(options: GroupListOptions = {}): {
  groups: readonly Group[];
  isLoading: boolean;
  /** Shows this list until the stored groups or the options change. */
  setGroupList(groups: readonly Group[]): void;
} {
  const { folderId, textSearch = "", isBadgeCalculate, group_type, query, limit, needSortByPinned } = options;
  const all = useObserved(groupList);
  const isComplete = useSyncExternalStore(groupList.subscribe, () => groupList.isComplete);

  const stored = useMemo(() => {
    const wanted = normalizeForSearch(textSearch);
    const isInTab = (group: Group) =>
      isBadgeCalculate && folderId === ChannelId.CHANNEL_DEFAULT
        ? group.group_type !== GroupType.OPEN_CHAT
        : !folderId || isGroupInTab(group, folderId);
    const isWanted = (group: Group) =>
      isInTab(group) &&
      (!group_type || group.group_type === group_type) &&
      (!wanted || group.search_origin_group?.includes(wanted)) &&
      (!query || query.every((holds) => holds(group)));
    const found = (all ?? []).filter(isWanted).slice(0, limit);
    return needSortByPinned ? placePinnedGroups(found) : found;
  }, [all, folderId, textSearch, isBadgeCalculate, group_type, query, limit, needSortByPinned]);

  const [shown, setShown] = useState<{ list: readonly Group[]; over: readonly Group[] }>();
  const groups = shown?.over === stored ? shown.list : stored;

  return {
    groups,
    isLoading: !all || (!isComplete && groups.length === 0),
    setGroupList: (list) => setShown({ list, over: stored }),
  };
}
