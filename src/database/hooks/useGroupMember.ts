import { useMemo } from "react";
import { observeGroupMember } from "@/database/observation/observations";
import type { GroupMember } from "@/database/records/GroupMember";
import { useObserved } from "./useObserved";

/** With its user. `memberId` is the id that is shown. */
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
