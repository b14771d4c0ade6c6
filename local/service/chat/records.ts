/** Chats and messages as one member sees them on the wire. */
import { type AnonymousProfile, toAnonymousUser } from "@local/service/openChats/AnonymousProfile";
import type { ServiceState } from "@local/service/ServiceState";
import { findPerson, toUser } from "@local/service/social/Person";
import {
  activeMembers,
  type Bookmark,
  type Chat,
  canRead,
  folderOf,
  type Member,
  type Message,
  type Role,
  staffRoleOf,
} from "./Chat";
import { withDisplayTimes } from "./workingTimes";

/**
 * The spread comes first, so the chat's id and the message's number win over fields of the same
 * name in the bookmark.
 */
export const toBookmark = (bookmark: Bookmark, { group_id, message_id }: Message) => ({
  ...bookmark,
  group_id,
  message: { message_id },
});

const toShownUser = (state: ServiceState, userId: string, profile: AnonymousProfile | undefined) =>
  profile ? { ...toAnonymousUser(profile), original_id: userId } : toUser(findPerson(state, userId));

/**
 * The profile is taken out of the copied fields and, where there is one, replaces the creator's id
 * and user record. It is the one stored with the message, not the member's present one. The viewer
 * affects only the bookmark, but for that reason a record made for one member must not be sent to
 * another.
 */
export function toMessage(state: ServiceState, { profile, ...message }: Message, viewer: Member) {
  const bookmark = viewer.bookmarks.get(message.id);
  return {
    ...message,
    creator_id: profile?.id ?? message.creator_id,
    creator: toShownUser(state, message.creator_id, profile),
    bookmark: bookmark ? toBookmark(bookmark, message) : null,
  };
}

/**
 * Counts down from the top, 0 being the owner, so it runs against the order of the ladder that
 * promotions climb. The Record type makes the compiler demand an entry here for any new role.
 */
const ROLE_POSITIONS: Record<Role, number> = { OWNER: 0, GENERAL_STAFF: 1, ADMIN: 2, MEMBER: 3 };

const ROLE_NAMES: Record<Role, string> = { OWNER: "Owner", GENERAL_STAFF: "Staff", ADMIN: "Admin", MEMBER: "Member" };

/**
 * A role has no record of its own: its id is put together from the chat and the role, so the same
 * role differs between chats.
 */
export const toRole = (chat: Chat, role: Role) => ({
  id: `${chat.id}_${role}`,
  group_id: chat.id,
  name: ROLE_NAMES[role],
  role,
  position: ROLE_POSITIONS[role],
});

/**
 * The viewer matters only for the nickname, which is the one that the viewer gave this member;
 * without a viewer it is blank. A member with a profile gets no nickname field value at all, and
 * is shown under the profile.
 */
export const toMember = (state: ServiceState, chat: Chat, member: Member, viewer?: Member) => ({
  id: `${chat.id}_${member.userId}`,
  group_id: chat.id,
  member_id: member.userId,
  original_id: member.userId,
  profile_id: member.profile?.id ?? member.userId,
  role: member.role,
  group_role: toRole(chat, member.role),
  is_isolated: member.isIsolated,
  // Somebody who has deleted a one-to-one chat is still its member for the other person.
  is_active: chat.type === "PERSONAL" || !member.removedAt,
  latest_seen: member.latestSeen,
  latest_received: member.latestReceived,
  friend_ship: member.profile
    ? undefined
    : { nickname: state.people.get(viewer?.userId ?? "")?.friendships.get(member.userId)?.nickname ?? "" },
  user: toShownUser(state, member.userId, member.profile),
});

/**
 * Passed directly to `map` by the folder list, which also hands over an index. A second parameter
 * added here would receive that index.
 */
export const toFolder = (folder: Chat) => ({
  id: folder.id,
  name: folder.name,
  status: folder.folderTerms?.isExpired ? "EXPIRED" : "ACTIVE",
  pinned: -1,
  fee_type: folder.folderTerms?.feeType,
  suggestions: folder.folderTerms?.suggestions ?? [],
  share_link: `https://quillet.example/folder/${folder.id}`,
  created_at: new Date(folder.createdAt).toISOString(),
});

/**
 * Turns a folder's pair of hours into the shape that chat settings use, as a single span.
 */
const toWorkingTime = ([start, end]: [string, string]) => ({
  has_check_working_time: true,
  working_times: [{ start_time: start, end_time: end }],
});

/**
 * Builds the whole chat record for one viewer: pin, lock, marks, mute, role and latest message are
 * the viewer's own view, and the working times are converted with the viewer's offset.
 */
export function toGroup(state: ServiceState, chat: Chat, viewer: Member, utcOffset?: number) {
  // Waiting messages are kept in a separate list and cannot be the latest. If the viewer may not
  // read the latest one, its number is still sent but the message is null. An empty chat gives
  // number 0 and sorts by its creation time.
  const latest = chat.messages.at(-1);
  // Former members are included and marked inactive, but total_members leaves them out: three
  // records with one removed from a group count as two. In a one-to-one chat both always count.
  const members = [...chat.members.values()].map((member) => toMember(state, chat, member, viewer));
  const createdAt = new Date(chat.createdAt).toISOString();
  const folder = folderOf(state, chat);
  // Undefined for a customer, which makes is_staff false.
  const staffRole = staffRoleOf(state, chat, viewer.userId);
  // The folder's hours are only a default: settings of the chat itself are spread after them and
  // win.
  const hours = folder?.folderTerms?.hours;
  return {
    id: chat.id,
    group_type: chat.type,
    name: chat.name,
    avatar: chat.avatar,
    cover: chat.cover,
    info: chat.info,
    is_hidden: chat.isFinished,
    pinned: viewer.pinned,
    is_lock: viewer.isLocked === true,
    can_chat: !chat.isFinished,
    status: chat.isFinished ? "TEMPORARILY_FINISHED" : "ACTIVE",
    group_role: toRole(chat, viewer.role),
    total_announcements: chat.postCount ?? 0,
    total_members: members.filter((member) => member.is_active).length,
    current_message_id: latest?.message_id ?? 0,
    latest_seen: viewer.latestSeen,
    latest_received: viewer.latestReceived,
    latest_message: latest && canRead(viewer, latest) ? toMessage(state, latest, viewer) : null,
    date_sort: latest?.delivered_at ?? createdAt,
    settings: {
      ...withDisplayTimes({ ...(hours && toWorkingTime(hours)), ...chat.settings }, utcOffset),
      mute_until: viewer.muteUntil,
      translate_setting: viewer.translateSetting,
    },
    ...(folder && {
      parent_id: chat.parentId,
      is_staff: staffRole !== undefined,
      data: { group_folder: { ...toFolder(folder), role: staffRole } },
    }),
    ...(chat.calendarEvent && { data: { calendar_event: chat.calendarEvent } }),
    created_at: createdAt,
    updated_at: new Date(chat.updatedAt).toISOString(),
    members,
  };
}

/**
 * Each member gets a record of their own, since bookmarks differ, and those who cannot read the
 * message get no event. A waiting message can thus be pushed without showing it to the others.
 */
export function pushMessage(state: ServiceState, chat: Chat, event: string, message: Message) {
  for (const member of activeMembers(chat)) {
    if (canRead(member, message)) state.connections.push([member.userId], event, toMessage(state, message, member));
  }
}
