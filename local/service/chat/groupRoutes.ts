/*
 * Answers the calls with which a person lists, creates, changes, mutes, pins, leaves, ends and
 * deletes chats. Handlers that name a chat first look up the caller's membership, then change the
 * shared state in place, and finally announce the change or just mark it. Group records are built
 * for one viewer, so the routes that return one go through answerGroup after the change.
 * One-to-one chats part ways with groups on leaving and deleting, where they affect the caller
 * alone and get no history line.
 */
import { requirePin } from "@local/service/auth/pinRoutes";
import { Refusal } from "@local/service/http/Refusal";
import type { Call, Routes } from "@local/service/http/Route";
import { namedProfile } from "@local/service/openChats/AnonymousProfile";
import { addHistory, announceUpdate } from "./announcements";
import {
  activeMemberIds,
  activeMembers,
  type Chat,
  createChat,
  findMembership,
  type GroupType,
  markChanged,
  staffRoleOf,
} from "./Chat";
import { openSupportChat } from "./folderLinks";
import { givenName, managedChat, namedChat, namedPeople } from "./namedInCall";
import { toGroup } from "./records";
import { removeMember } from "./removeMember";

export const MUTED_FOREVER = -1;

/**
 * A word outside this map yields undefined, which the mute route refuses. It must test for
 * undefined and not for a falsy value, because 0 is a valid setting.
 */
const MUTE_UNTIL = new Map([
  ["NONE", 0],
  ["FOREVER", MUTED_FOREVER],
]);

/**
 * PERSONAL is absent, so group/create refuses it. SUPPORT_FOLDER is absent too, but that route
 * handles it before it consults this list.
 */
const CREATED_TYPES: GroupType[] = ["NORMAL", "OPEN_CHAT", "MYSELF_FOLDER"];

/** Fields that the request leaves out are taken from `current`. */
function readLooks({ body }: Call, current?: Chat) {
  // The password is split off to keep it out of the settings, which toGroup puts into its answers.
  // The other settings merge key by key: stored one: 1, other: 1 with a sent other: 2 gives one:
  // 1, other: 2. A password that is not a string leaves the stored one in place.
  const { password, ...settings } = body.has("settings") ? body.record("settings") : {};
  return {
    avatar: body.has("avatar") ? body.text("avatar") : (current?.avatar ?? ""),
    cover: body.has("cover") ? body.text("cover") : (current?.cover ?? ""),
    settings: { ...current?.settings, ...settings },
    info: { ...current?.info, ...(body.has("info") && body.record("info")) },
    passwordDigest: typeof password === "string" ? password : current?.passwordDigest,
  };
}

function answerGroup({ state, me, utcOffset }: Call, groupId: string) {
  const { chat, member } = findMembership(state, groupId, me.id);
  return toGroup(state, chat, member, utcOffset);
}

/**
 * In a chat that belongs to a folder, only the staff may end it, while reopening has no such
 * condition.
 */
function setFinished(call: Call, isFinished: boolean) {
  const { chat } = namedChat(call);
  if (isFinished && chat.parentId && !staffRoleOf(call.state, chat, call.me.id)) {
    throw new Refusal(403, "Only the staff can end this chat.");
  }
  // Repeating the call is no error, but must not add a second history line.
  if (chat.isFinished === isFinished) return;
  chat.isFinished = isFinished;
  addHistory(call, chat, isFinished ? "GROUP_FINISHED" : "GROUP_REOPENED");
}

export const groupRoutes: Routes = {
  "group/list"({ state, body, me, utcOffset }) {
    const since = body.time("updated_at");
    const groups = [];
    const removedIds = [];
    for (const chat of state.chats.values()) {
      const member = chat.members.get(me.id);
      // For a former member the time of removal stands in for the chat's last change, so later
      // changes do not concern them. Removed at 120, they get the id when asking since 100, and
      // nothing when asking since 130.
      if (!member || (member.removedAt ?? chat.updatedAt) <= since) continue;
      // An unlisted chat stays out of this member's list until it has a numbered message.
      if (member.isUnlisted && chat.lastNumber === 0) continue;
      if (member.removedAt) removedIds.push(chat.id);
      else groups.push(toGroup(state, chat, member, utcOffset));
    }
    return { groups, delete_group_ids: removedIds, last_updated_at: new Date(state.stamp()).toISOString() };
  },

  "group/detail": (call) => answerGroup(call, call.body.text("group_id")),

  "group/create"(call) {
    const { state, body, me } = call;
    if (body.text("group_type") === "SUPPORT_FOLDER") {
      // An existing chat is returned again instead of a second one. Staff of the folder get no
      // chat, and so an empty answer.
      const chat = openSupportChat(call);
      return chat && answerGroup(call, chat.id);
    }
    const type = CREATED_TYPES.find((each) => each === body.text("group_type"));
    if (!type) throw new Refusal(400, "A group of this kind cannot be created.");
    // Callers who name themselves do not count as another member, and appear just once in the new
    // chat.
    const invitedIds = namedPeople(call).filter((userId) => userId !== me.id);
    if (type === "NORMAL" && invitedIds.length === 0) throw new Refusal(400, "A group needs another member.");
    if (type === "MYSELF_FOLDER" && invitedIds.length > 0) throw new Refusal(400, "A memo folder is yours alone.");
    const memberIds = [me.id, ...invitedIds];
    const profile = type === "OPEN_CHAT" ? namedProfile(call) : undefined;
    // The name and looks are read as arguments, before createChat runs, so a blank name leaves no
    // chat behind.
    const chat = createChat(state, { type, name: givenName(call), memberIds, ...readLooks(call) });
    // The profile belongs to the creator's membership and must be set before the answer is built,
    // which shows the creator under it.
    findMembership(state, chat.id, me.id).member.profile = profile;
    addHistory(call, chat, "GROUP_CREATED", invitedIds);
    return answerGroup(call, chat.id);
  },

  "group/update"(call) {
    const { chat } = managedChat(call);
    // A name that is sent but blank is refused, while one that is left out keeps the current name.
    // Both are settled before Object.assign touches the chat.
    Object.assign(chat, { name: call.body.carries("name") ? givenName(call) : chat.name, ...readLooks(call, chat) });
    announceUpdate(call.state, chat);
    return answerGroup(call, chat.id);
  },

  "group/memo-avatars"({ state: { memoIcons } }) {
    const icons = memoIcons.map(({ icon }) => icon);
    return { data: memoIcons.map((entry, index) => (index === 0 ? { ...entry, icons } : entry)) };
  },

  "member/update-group-pin"({ state, body, me }) {
    // All pins are resolved before the first is set, so an entry that fails leaves every position
    // as it was.
    const pins = body
      .records("pins")
      .map((pin) => ({ ...findMembership(state, pin.text("group_id"), me.id), position: pin.integer("position") }));
    for (const { chat, member, position } of pins) {
      member.pinned = position;
      markChanged(state, chat);
    }
  },

  "member/update-mute-setting"(call) {
    const { chat, member } = namedChat(call);
    const muteUntil = MUTE_UNTIL.get(call.body.text("mute"));
    if (muteUntil === undefined) throw new Refusal(400, "A chat is muted until further notice or not at all.");
    member.muteUntil = muteUntil;
    markChanged(call.state, chat);
    return { settings: { mute_until: muteUntil } };
  },

  "member/lock"(call) {
    const { chat, member } = namedChat(call);
    if (chat.type !== "MYSELF_FOLDER") throw new Refusal(400, "Only a memo folder can be locked.");
    const isLocked = call.body.flag("is_lock");
    // The PIN is asked for only when unlocking, and before the mark changes.
    if (!isLocked) requirePin(call.me, call.body.text("pin_code"));
    member.isLocked = isLocked;
    markChanged(call.state, chat);
  },

  "member/leave"(call) {
    const { chat, member } = namedChat(call);
    removeMember(call.state, chat, member);
    if (chat.type === "PERSONAL") return;
    // Chosen after the removal, so that the leaver cannot be the heir. The first remaining member
    // takes over; if nobody remains, the role stays where it is.
    const [heir] = activeMembers(chat);
    if (heir && member.role === "OWNER") [heir.role, member.role] = ["OWNER", "MEMBER"];
    addHistory(call, chat, "GROUP_MEMBER_LEFT");
  },

  /** Deletes a one-to-one chat for the caller only, but a group for all members. */
  "group/delete"(call) {
    const { chat, member } = namedChat(call);
    if (chat.type === "PERSONAL") return removeMember(call.state, chat, member);
    // A support chat is owned by its customer, so the folder's owner is let in through the staff
    // role.
    const isOwner = member.role === "OWNER" || staffRoleOf(call.state, chat, call.me.id) === "OWNER";
    if (!isOwner) throw new Refusal(403, "Only the owner can delete this chat.");
    // The ids must be read before the loop below empties the chat.
    addHistory(call, chat, "GROUP_REMOVED_MEMBERS", activeMemberIds(chat));
    for (const each of activeMembers(chat)) removeMember(call.state, chat, each);
  },

  "group/finish": (call) => setFinished(call, true),

  "group/reopen": (call) => setFinished(call, false),
};
