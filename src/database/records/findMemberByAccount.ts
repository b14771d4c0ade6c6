import type { GroupMember } from "./GroupMember";

/** For reactions and history lines: they contain the account's id, also for members with an anonymous profile. */
export const findMemberByAccount = (members: readonly GroupMember[], id: string | null): GroupMember | undefined =>
  id ? members.find(({ original_id, member_id }) => original_id === id || member_id === id) : undefined;
