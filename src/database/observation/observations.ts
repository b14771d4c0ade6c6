/** The observations for screens. Each value is a list; for a single row, it has one entry or none. */
import { database } from "@/database/database";
import { CategoryModel } from "@/database/records/BoardCategory";
import { EventModel } from "@/database/records/BoardPost";
import { GroupModel } from "@/database/records/Group";
import { type GroupMember, GroupMemberModel } from "@/database/records/GroupMember";
import { GroupRoleModel } from "@/database/records/GroupRole";
import { type Message, MessageModel } from "@/database/records/Message";
import { compareMessages } from "@/database/records/messageOrder";
import { type Profile, ProfileModel } from "@/database/records/Profile";
import type { ProfileType } from "@/database/records/ProfileType";
import { getGroupMemberByIds } from "@/database/repositories/members";
import { getMessage } from "@/database/repositories/messageQueries";
import { normalizeForSearch } from "@/formats/searchText";
import { observeRows, observeRowsBy } from "./observeRows";
import { Roster, withoutMarks } from "./Roster";
import { shared } from "./shared";
import { type UserJoin, WithUsers } from "./WithUsers";

export const CREATOR: UserJoin<Message> = {
  userIdOf: (message) => message.creator_id,
  attach: (message, creator) => ({ ...message, creator }),
};

const MEMBER_USER: UserJoin<GroupMember> = {
  userIdOf: (member) => member.member_id,
  attach: (member, user) => ({ ...member, user: user ?? null }),
};

const ROSTER_USER: UserJoin<GroupMember> = {
  ...MEMBER_USER,
  attach: (member, user) => MEMBER_USER.attach(withoutMarks(member), user),
};

const PROFILE_USER: UserJoin<Profile> = {
  userIdOf: (profile) => profile.user_id,
  attach: (profile, user) => ({ ...profile, user }),
};

export const observeGroup = shared((groupId: string) => observeRowsBy(GroupModel, "id", groupId));

/** The member rows without their users. */
export const observeMemberRows = shared((groupId: string) => observeRowsBy(GroupMemberModel, "group_id", groupId));

/** Changes with every message and receipt. Views that need no marks use `observeRoster`. */
export const observeGroupMembers = shared((groupId: string) => new WithUsers(observeMemberRows(groupId), MEMBER_USER));

/** The members with their users. Their seen and received marks are null here. */
export const observeRoster = shared(
  (groupId: string) => new WithUsers(new Roster(observeMemberRows(groupId)), ROSTER_USER),
);

export const observeGroupMember = shared((groupId: string, memberId: string) => {
  const rows = observeRows(GroupMemberModel, {
    read: () => getGroupMemberByIds(groupId, [memberId]),
    belongs: (member) => member.group_id === groupId && member.member_id === memberId,
  });
  return new WithUsers(rows, MEMBER_USER);
});

export const observeMessage = shared((groupId: string, messageNumber: number) => {
  const rows = observeRows(MessageModel, {
    read: () => getMessage(groupId, messageNumber),
    belongs: (message) => message.group_id === groupId && message.message_id === messageNumber,
  });
  return new WithUsers(rows, CREATOR);
});

/** Reads the whole history of the group, newest first. A conversation is read through `ChatPage` instead. */
export function observeMessages(groupId: string, isWanted: (message: Message) => boolean) {
  const rows = observeRows(MessageModel, {
    read: () => getMessage(groupId),
    belongs: (message) => message.group_id === groupId && isWanted(message),
    compare: (one, other) => compareMessages(other, one),
  });
  return new WithUsers(rows, CREATOR);
}

/** All groups' messages that contain the text. It reads the whole table, since there is no index for this. */
export function observeAllMessages({ textSearch = "" }: { textSearch?: string } = {}) {
  const wanted = normalizeForSearch(textSearch);
  const belongs = (message: Message) => (message.search_origin_message ?? "").includes(wanted);
  return observeRows(MessageModel, { read: () => database.table(MessageModel).filter(belongs).toArray(), belongs });
}

export const observeProfile = shared(
  (userId: string) => new WithUsers(observeRowsBy(ProfileModel, "user_id", userId), PROFILE_USER),
);

/** The profiles with one relation to the user; all profiles for "". */
export const observeProfiles = shared((type: ProfileType | "") => {
  const rows = type
    ? observeRowsBy(ProfileModel, "type", type)
    : observeRows(ProfileModel, { read: () => database.table(ProfileModel).toArray(), belongs: () => true });
  return new WithUsers(rows, PROFILE_USER);
});

export const observePost = shared((postId: string) => observeRowsBy(EventModel, "id", postId));
export const observeCategories = shared((groupId: string) => observeRowsBy(CategoryModel, "group_id", groupId));
export const observeGroupRoles = shared((groupId: string) => observeRowsBy(GroupRoleModel, "group_id", groupId));
