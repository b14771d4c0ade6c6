/** Chats and messages as one member sees them on the wire. */
import type { ServiceState } from "@local/service/ServiceState";
import { findPerson, toUser } from "@local/service/social/Person";
import { activeMembers, type Chat, canRead, type Member, type Message } from "./Chat";

export const toBookmark = (id: string, { group_id, message_id }: Message) => ({
  id,
  group_id,
  message: { message_id },
});

export function toMessage(state: ServiceState, message: Message, viewer: Member) {
  const bookmarkId = viewer.bookmarks.get(message.id);
  return {
    ...message,
    creator: toUser(findPerson(state, message.creator_id)),
    bookmark: bookmarkId ? toBookmark(bookmarkId, message) : null,
  };
}

const toMember = (state: ServiceState, chat: Chat, member: Member) => ({
  id: `${chat.id}_${member.userId}`,
  group_id: chat.id,
  member_id: member.userId,
  original_id: member.userId,
  profile_id: member.userId,
  role: member.role,
  // Who deletes a one-to-one chat stays its member for the other side.
  is_active: chat.type === "PERSONAL" || !member.removedAt,
  latest_seen: member.latestSeen,
  latest_received: member.latestReceived,
  friend_ship: { nickname: "" },
  user: toUser(findPerson(state, member.userId)),
});

export const toFolder = (folder: Chat) => ({
  id: folder.id,
  name: folder.name,
  status: "ACTIVE",
  pinned: -1,
  fee_type: folder.folderTerms?.feeType,
  share_link: `https://quillet.example/folder/${folder.id}`,
  created_at: new Date(folder.createdAt).toISOString(),
});

const toWorkingTime = ([start, end]: [string, string]) => ({
  has_check_working_time: true,
  working_times: [{ start_time: start, end_time: end, display_start_time: start, display_end_time: end }],
});

export function toGroup(state: ServiceState, chat: Chat, viewer: Member) {
  const latest = chat.messages.at(-1);
  const members = [...chat.members.values()].map((member) => toMember(state, chat, member));
  const createdAt = new Date(chat.createdAt).toISOString();
  const folder = chat.folderTerms ? chat : state.chats.get(chat.parentId ?? "");
  const hours = folder?.folderTerms?.hours;
  return {
    id: chat.id,
    group_type: chat.type,
    name: chat.name,
    avatar: chat.avatar,
    is_hidden: chat.isFinished,
    pinned: viewer.pinned,
    can_chat: !chat.isFinished,
    status: chat.isFinished ? "TEMPORARILY_FINISHED" : "ACTIVE",
    group_role: { id: viewer.role, role: viewer.role },
    total_members: members.filter((member) => member.is_active).length,
    current_message_id: latest?.message_id ?? 0,
    latest_seen: viewer.latestSeen,
    latest_received: viewer.latestReceived,
    latest_message: latest && canRead(viewer, latest) ? toMessage(state, latest, viewer) : null,
    date_sort: latest?.delivered_at ?? createdAt,
    settings: { mute_until: viewer.muteUntil, ...(hours && toWorkingTime(hours)) },
    ...(folder && {
      parent_id: chat.parentId,
      is_staff: folder.members.has(viewer.userId),
      data: { group_folder: toFolder(folder) },
    }),
    created_at: createdAt,
    updated_at: new Date(chat.updatedAt).toISOString(),
    members,
  };
}

export function pushMessage(state: ServiceState, chat: Chat, event: string, message: Message) {
  for (const member of activeMembers(chat)) {
    if (canRead(member, message)) state.connections.push([member.userId], event, toMessage(state, message, member));
  }
}
