import { useEffect, useMemo } from "react";
import { useObserved } from "@/database/hooks/useObserved";
import { observeCategories } from "@/database/observation/observations";
import type { BoardCategory } from "@/database/records/BoardCategory";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { GROUP_LIST } from "@/foundation/state/desktopSlice";
import { fetchCategories } from "./categoryOperations";

const isGroup = (groupId: string | undefined): groupId is string => Boolean(groupId) && groupId !== GROUP_LIST;

/** The sorted stored categories of a group; undefined until they are read, or without a group. */
export function useCategories(groupId: string | undefined): readonly BoardCategory[] | undefined {
  const rows = useObserved(useMemo(() => (isGroup(groupId) ? observeCategories(groupId) : undefined), [groupId]));
  return useMemo(() => rows?.toSorted((one, other) => (one.position ?? 0) - (other.position ?? 0)), [rows]);
}

/** Like `useCategories`, but also fetches the categories at the mount and whenever one was saved. */
export function useFetchCategories(
  groupId: string | undefined,
  showsOverlay = true,
): readonly BoardCategory[] | undefined {
  useEffect(() => {
    if (isGroup(groupId)) void fetchCategories(groupId, showsOverlay);
  }, [groupId, showsOverlay]);
  useEventListener(AppEvent.REFRESH_CATEGORY, () => isGroup(groupId) && fetchCategories(groupId, false));
  return useCategories(groupId);
}
