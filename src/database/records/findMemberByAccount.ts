import type { GroupMember } from "./GroupMember";

/** Reactions and history lines name the account, also of a member who is shown under an anonymous profile. */
export const findMemberByAccount = (members: readonly GroupMember[], id: string | null): GroupMember | undefined =>
  id ? members.find(({ original_id, member_id }) => original_id === id || member_id === id) : undefined;
