/** A board's comments store a mention as "@" and an id, and show it as "@" and a name. */
import type { GroupMemberPatch } from "@/database/records/GroupMember";
import { getUserDisplayName } from "@/database/records/personNames";
import type { UserPatch } from "@/database/records/User";

type Member = Pick<GroupMemberPatch, "member_id" | "user">;

/** `MyText` draws it as the name in bold. */
export const toMentionMarkup = (user: UserPatch | null | undefined): string =>
  user ? `@[${getUserDisplayName(user)}](${user.id})` : "";

export const replaceMentionIdsByNames = (
  text: string,
  members: readonly Member[],
  userIds: readonly string[],
): string =>
  text.replace(/@([^\s@]+)( ?)/g, (typed, id: string) => {
    const user = userIds.includes(id) && members.find((member) => member.user?.id === id)?.user;
    return user ? `@${getUserDisplayName(user)} ` : typed;
  });

/** Replaces each member's first mention. The longest name goes first, or "@John" would be found in "@Johnny". */
export const replaceMentionNamesByIds = (text: string, members: readonly Member[]): string =>
  members
    .map(({ member_id, user }) => ({ named: `@${getUserDisplayName(user)}`, stored: `@${member_id}` }))
    .sort((one, other) => other.named.length - one.named.length)
    .reduce((replaced, { named, stored }) => replaced.replace(named, () => stored), text);
