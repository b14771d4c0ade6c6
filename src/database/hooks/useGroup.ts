import { useEffect, useEffectEvent, useMemo, useState } from "react";
import { observeGroup } from "@/database/observation/observations";
import { type Group, GroupModel, type GroupPatch } from "@/database/records/Group";
import { useObserved } from "./useObserved";

/**
 * Returns the same object as long as the row is unchanged. While the group is not stored, it returns the first value of
 * `initialGroup`; without one, it calls `onMissing`.
 */
export function useGroup(
  groupId: string | null | undefined,
  initialGroup?: GroupPatch,
  onMissing?: () => void,
): Group | undefined {
  const [initial] = useState(() => initialGroup && GroupModel.toRow(initialGroup));
  const standIn = initial?.id === groupId ? initial : undefined;
  const rows = useObserved(useMemo(() => (groupId ? observeGroup(groupId) : undefined), [groupId]));

  const reportMissing = useEffectEvent(() => onMissing?.());
  useEffect(() => {
    if (rows?.length === 0 && !standIn) reportMissing();
  }, [rows, standIn]);

  return rows?.[0] ?? standIn;
}
