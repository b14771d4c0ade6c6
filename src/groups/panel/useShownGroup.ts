import { useEffect, useEffectEvent, useMemo, useRef } from "react";
import { useObserved } from "@/database/hooks/useObserved";
import { observeGroup } from "@/database/observation/observations";
import { type Group, GroupModel } from "@/database/records/Group";
import { selectOptionState } from "@/foundation/state/desktopSlice";
import { useAppSelector } from "@/foundation/state/storeHooks";

/**
 * The group that a panel looks into: its row, or the draft of a chat in which nobody has written. A locked folder is
 * never answered. For that, and for a group that has left this device, `onGone` is called.
 */
export function useShownGroup(groupId: string, onGone: () => void): Group | undefined {
  const rows = useObserved(useMemo(() => observeGroup(groupId), [groupId]));
  const { groupDraft } = useAppSelector(selectOptionState);
  const draft = useMemo(
    () => (groupDraft?.id === groupId ? GroupModel.toRow(groupDraft) : undefined),
    [groupDraft, groupId],
  );
  const found = rows && (rows[0] ?? draft);
  const group = found?.is_lock ? undefined : found;

  // A draft outlasts the first message of its chat, and must not stand in again when that chat is deleted.
  const storedId = useRef<string>(undefined);
  const reportGone = useEffectEvent(onGone);
  useEffect(() => {
    if (!rows) return;
    if (!group || (rows.length === 0 && storedId.current === groupId)) reportGone();
    storedId.current = rows[0]?.id;
  }, [rows, group, groupId]);

  return group;
}
