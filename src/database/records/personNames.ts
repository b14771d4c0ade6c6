import { AccountKind } from "@/formats/AccountKind";
import { isNotNullOrEmpty, isNullOrEmpty } from "@/foundation/emptiness";
import { isMyUid } from "@/foundation/storage/session";
import { translator } from "@/locales/translator";
import type { GroupMemberPatch } from "./GroupMember";
import type { ProfilePatch } from "./Profile";
import type { UserPatch } from "./User";

const { t } = translator;

/** Also accepts records of the service without an `original_id`; stored rows always have one. */
export const isOwnUser = (user: Pick<UserPatch, "id" | "original_id"> | null | undefined): boolean =>
  isMyUid(user?.original_id || user?.id);

/** The name by which a profile is searched and sorted. */
export function getProfileName({ user, friendship }: Partial<ProfilePatch>): string {
  if (isMyUid(user?.id)) return user?.name ?? "";
  return [friendship?.nickname, user?.contact_name].find(isNotNullOrEmpty) ?? user?.name ?? "";
}

const getOwnName = (isReply: boolean) => t(isReply ? "title_chat_reply_myself" : "title_chat_my_name");

/** If `isReply` is given, the signed-in user is called "Me" or "Reply to Me" instead of their name. */
export function getUserDisplayName(
  user: Partial<UserPatch> | null | undefined,
  nickname?: string | null,
  isReply?: boolean,
): string {
  if (!user || isNullOrEmpty(user.id)) return t("title_app_user_name");

  const isMe = isMyUid(user.original_id);
  if (isMe && isReply !== undefined) return getOwnName(isReply);
  // A nickname would reveal who is behind an anonymous profile.
  if (isMe || user.is_default === false) return user.name ?? t("title_app_user_name");

  return (
    [nickname, user.nick_name, user.contact_name, user.name].find(isNotNullOrEmpty) ??
    t(user.acc_type === AccountKind.anonymous ? "Anonymous" : "title_app_user_name_deleted")
  );
}

export const getFriendDisplayName = (profile: Partial<ProfilePatch> | null | undefined): string =>
  getUserDisplayName(profile?.user, profile?.friendship?.nickname);

export function getMemberDisplayName(member: Partial<GroupMemberPatch> | null | undefined, asReply = false): string {
  const user = member?.user;
  if (isMyUid(user?.original_id)) return getOwnName(asReply);
  if (user?.is_default === false) return isNotNullOrEmpty(user.name) ? user.name : t("Anonymous");
  return getUserDisplayName(user ?? member, member?.friend_ship?.nickname);
}
