import { useMemo } from "react";
import { observeGroupMember } from "@/database/observation/observations";
import type { GroupMember } from "@/database/records/GroupMember";
import { useObserved } from "./useObserved";

/** The member's row with its user. `memberId` is the shown id, not that of the account. */
export function useGroupMember(
  groupId: string | null | undefined,
  memberId: string | null | undefined,
): GroupMember | undefined {
  const member = useMemo(
    () => (groupId && memberId ? observeGroupMember(groupId, memberId) : undefined),
    [groupId, memberId],
  );
  return useObserved(member)?.[0];
}
