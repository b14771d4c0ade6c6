import { useMemo, useSyncExternalStore } from "react";
import { groupList } from "@/database/observation/groupList";
import type { Group } from "@/database/records/Group";
import { placePinnedGroups } from "@/database/records/groupOrder";
import { isGroupInTab } from "@/database/records/isGroupInTab";
import { normalizeForSearch } from "@/formats/searchText";
import { useObserved } from "./useObserved";

interface GroupListOptions {
  /** A `ChannelId` or the id of a support folder. Without it: every group. */
  folderId?: string;
  textSearch?: string;
  needSortByPinned?: boolean;
}

/** The groups that are not hidden, the most recently active first. While `isLoading`, no group does not mean none. */
export function useGroupList({ folderId, textSearch = "", needSortByPinned = false }: GroupListOptions = {}): {
  groups: readonly Group[];
  isLoading: boolean;
} {
  const all = useObserved(groupList);
  const isComplete = useSyncExternalStore(groupList.subscribe, () => groupList.isComplete);

  const groups = useMemo(() => {
    const wanted = normalizeForSearch(textSearch);
    const found = (all ?? []).filter(
      (group) =>
        (!folderId || isGroupInTab(group, folderId)) && (!wanted || group.search_origin_group?.includes(wanted)),
    );
    return needSortByPinned ? placePinnedGroups(found) : found;
  }, [all, folderId, textSearch, needSortByPinned]);

  return { groups, isLoading: !all || (!isComplete && groups.length === 0) };
}
