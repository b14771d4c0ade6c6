import { useEffect, useEffectEvent, useMemo, useRef } from "react";
import { useObserved } from "@/database/hooks/useObserved";
import { observeGroup } from "@/database/observation/observations";
import { type Group, GroupModel } from "@/database/records/Group";
import { selectOptionState } from "@/foundation/state/desktopSlice";
import { useAppSelector } from "@/foundation/state/storeHooks";

/**
 * The group that a panel shows: its row, or the draft of a chat without messages. For a locked folder, and for a group
 * that was deleted from this device, it returns nothing and calls `onGone`.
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

  // The draft still exists after the chat's first message, but must not be used again when that chat is deleted.
  const storedId = useRef<string>(undefined);
  const reportGone = useEffectEvent(onGone);
  useEffect(() => {
    if (!rows) return;
    if (!group || (rows.length === 0 && storedId.current === groupId)) reportGone();
    storedId.current = rows[0]?.id;
  }, [rows, group, groupId]);

  return group;
}
