import { useMemo } from "react";
import { useGroup } from "@/database/hooks/useGroup";
import { useRoster } from "@/database/hooks/useGroupMembers";
import type { GroupMember } from "@/database/records/GroupMember";
import { GroupType } from "@/database/records/GroupType";
import type { UserPatch } from "@/database/records/User";

export interface Authors {
  members: readonly GroupMember[];
  findMember(accountId: string | null | undefined): GroupMember | undefined;
  /** Returns the person to show. `sent` is used for people who are not members, unless members can be anonymous. */
  findUser(accountId: string | null | undefined, sent?: Partial<UserPatch> | null): Partial<UserPatch> | undefined;
}

/**
 * Posts, comments and likes contain accounts, which would reveal who anonymous members are. So all people on a board
 * are shown with the data of the group's member rows.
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
