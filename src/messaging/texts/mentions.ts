import type { GroupMemberPatch } from "@/database/records/GroupMember";
import { getUserDisplayName } from "@/database/records/personNames";
import type { UserPatch } from "@/database/records/User";

const literally = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, "\\$&");

export const toMentionMarkup = (user: UserPatch | null | undefined): string =>
  user ? `@[${getUserDisplayName(user)}](${user.id})` : "";

/** Adds the user's id to each "@name" of a mentioned member. */
export function resolveMentionIds(
  text: string,
  members: readonly GroupMemberPatch[],
  mentionIds: readonly string[],
): string {
  let resolved = text;
  for (const { member_id, user } of members) {
    if (!user?.name || !member_id || !mentionIds.includes(member_id)) continue;
    resolved = resolved.replace(
      new RegExp(`@${literally(user.name)}(?:[ \\n]|$)`, "g"),
      () => `@${user.name}(${user.id}) `,
    );
  }
  return resolved;
}

export const highlightKeyword = (text: string, keyword: string): string =>
  keyword ? text.replace(new RegExp(literally(keyword), "gi"), "<background>$&</background>") : text;
