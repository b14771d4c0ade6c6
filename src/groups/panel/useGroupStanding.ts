/*
 * Turns a group's row and its active members into one flat set of flags that the option cards
 * receive as their standing. The role comes from useGroupRole, the expiry from the parent folder,
 * and the block state from the profile of the partner, who is looked up only in personal chats.
 * The type is derived from the returned object, so a new flag there reaches the cards without a
 * second declaration.
 */
import { useMemo } from "react";
import { useProfile } from "@/database/hooks/useProfile";
import type { Group } from "@/database/records/Group";
import { FolderStatus } from "@/database/records/GroupFolder";
import type { GroupMember } from "@/database/records/GroupMember";
import { GroupStatus } from "@/database/records/GroupStatus";
import { GroupType } from "@/database/records/GroupType";
import { MemberRole } from "@/database/records/MemberRole";
import { ProfileType } from "@/database/records/ProfileType";
import { isOwnUser } from "@/database/records/personNames";
import { isMyUid } from "@/foundation/storage/session";
import { isFolderExpired, useGroupFolder, useGroupRole, useIsUnwrittenChat } from "@/messaging";

/** Read from the chat's id, because a chat without messages has no members yet. */
const findPartnerId = ({ id }: Group, members: readonly GroupMember[]) =>
  members.find(({ user }) => user && !isOwnUser(user))?.user?.id ?? id.split("&").find((each) => !isMyUid(each));

/** The state of the group and the user's role in it, which determine the options of the panel. */
export function useGroupStanding(group: Group, activeMembers: readonly GroupMember[]) {
  const type = group.group_type;
  const isPersonal = type === GroupType.PERSONAL;
  const { isAdmin, isOwner } = useGroupRole({ group });
  const folder = useGroupFolder(group.parent_id);
  // A member who is not the user wins. Without one, the id is split: for the user "a", the chat
  // "a&b" gives "b".
  const partnerId = useMemo(
    () => (isPersonal ? findPartnerId(group, activeMembers) : undefined),
    [isPersonal, group, activeMembers],
  );
  // `null`, because `undefined` would return the user's own profile.
  const { profile } = useProfile(partnerId ?? null, false);

  // One flag comes from a hook called inside this object, so no early return may be put before it.
  // The folder's owner and deletion are read from the chat's own data, but its expiry from the
  // folder found by parent_id.
  return {
    isAdmin,
    isOwner,
    isPersonal,
    isUnwritten: useIsUnwrittenChat(group.id),
    partnerId,
    isMyself: type === GroupType.MYSELF,
    isOpenChat: type === GroupType.OPEN_CHAT,
    isSupportFolder: type === GroupType.SUPPORT_FOLDER,
    isCalendarEvent: type === GroupType.CALENDAR_EVENT,
    isFolderOwner: group.data.group_folder?.role === MemberRole.OWNER,
    isFolderDeleted: group.data.group_folder?.status === FolderStatus.DELETED,
    isFolderExpired: isFolderExpired(folder),
    isFinished: group.status === GroupStatus.TEMPORARILY_FINISHED,
    isPartnerBlocked: profile?.type === ProfileType.BLOCK,
    canEditGroupInfo: isAdmin && (type === GroupType.NORMAL || type === GroupType.OPEN_CHAT),
  };
}

export type GroupStanding = ReturnType<typeof useGroupStanding>;
