import { getUid } from "@/foundation/storage/session";
import type { GroupMemberPatch } from "./GroupMember";
import { SUPPORT_GROUP_PREFIX } from "./GroupType";

/** Both people get the same id, so a one-to-one chat can be opened before the service has created it. */
export const getPersonalGroupId = (oneUserId: string, otherUserId: string): string =>
  [oneUserId, otherUserId].sort().join("&");

export const isPersonalGroupId = (groupId: string | null | undefined): boolean =>
  typeof groupId === "string" && groupId.length > 40 && groupId.includes("&");

export const getSupportGroupId = (userId: string) => `${SUPPORT_GROUP_PREFIX}_${userId}` as const;

export const getMySupportGroupId = () => getSupportGroupId(getUid() ?? "");

export const getGroupMemberRowId = (groupId: string, memberId: string): string => `${groupId}_${memberId}`;

/** The shown id of a member: that of the anonymous profile, if there is one. */
export const getMemberUserId = (member: Partial<GroupMemberPatch>): string | undefined =>
  member.profile_id || member.member_id || undefined;
