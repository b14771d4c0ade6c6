import { useMemo } from "react";
import { useGroup } from "@/database/hooks/useGroup";
import { useRoster } from "@/database/hooks/useGroupMembers";
import type { GroupMember } from "@/database/records/GroupMember";
import { GroupType } from "@/database/records/GroupType";
import type { UserPatch } from "@/database/records/User";

export interface Authors {
  members: readonly GroupMember[];
  findMember(accountId: string | null | undefined): GroupMember | undefined;
  /** The person to show. `sent` stands in for somebody who is no member, but only where nobody can be anonymous. */
  findUser(accountId: string | null | undefined, sent?: Partial<UserPatch> | null): Partial<UserPatch> | undefined;
}

/**
 * Posts, comments and likes name accounts, and drawing those as they were sent would unmask an anonymous member. So
 * everybody on a board is shown as the group's member rows have them.
 */
export function useAuthors(groupId: string | null | undefined): Authors {
  const members = useRoster(groupId);
  const type = useGroup(groupId)?.group_type;
  const isEverybodyNamed = Boolean(type) && type !== GroupType.OPEN_CHAT;

  return useMemo(() => {
    const byAccount = new Map(members.map((member) => [member.original_id, member]));
    const findMember: Authors["findMember"] = (accountId) => (accountId ? byAccount.get(accountId) : undefined);
    return {
      members,
      findMember,
      findUser: (accountId, sent) => findMember(accountId)?.user ?? ((isEverybodyNamed && sent) || undefined),
    };
  }, [members, isEverybodyNamed]);
}
