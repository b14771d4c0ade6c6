import { useGroup } from "@/database/hooks/useGroup";
import type { GroupPatch } from "@/database/records/Group";
import { isAdminRole, isOwnerRole } from "./roleRules";

type GroupSource = { group: Partial<GroupPatch> | null | undefined } | { groupId: string | null | undefined };

/** The signed-in user's role in a group. A group that is given by its id is observed. */
export function useGroupRole(source: GroupSource): { isAdmin: boolean; isOwner: boolean } {
  const observed = useGroup("group" in source ? undefined : source.groupId);
  const role = ("group" in source ? source.group : observed)?.group_role?.role;
  return { isAdmin: isAdminRole(role), isOwner: isOwnerRole(role) };
}
