/** The members of a group and their roles. */
import { Refusal } from "@local/service/http/Refusal";
import type { Call, Routes } from "@local/service/http/Route";
import { addHistory, announceUpdate } from "./announcements";
import { activeMembers, addMember, type Chat, isActive, type Member, markChanged, type Role } from "./Chat";
import { managedChat, namedChat, namedPeople } from "./namedInCall";
import { toMember, toRole } from "./records";
import { removeMember } from "./removeMember";

/**
 * Lowest to highest. OWNER is missing on purpose of the lookup: its index would be -1, and a step
 * up would land on MEMBER. That cannot happen because findSubordinate refuses owners first.
 */
const LADDER: Role[] = ["MEMBER", "ADMIN", "GENERAL_STAFF"];

function findSubordinate(chat: Chat, userId: string): Member {
  const member = chat.members.get(userId);
  if (!isActive(member)) throw new Refusal(400, "This person is not a member of the chat.");
  if (member.role === "OWNER") throw new Refusal(403, "This cannot be done to the owner.");
  return member;
}

/**
 * One unsuitable person refuses the whole call. An empty list is refused as well, unlike in
 * member/add, where it simply adds nobody.
 */
function namedSubordinates(call: Call, chat: Chat): Member[] {
  const members = namedPeople(call).map((userId) => findSubordinate(chat, userId));
  if (members.length === 0) throw new Refusal(400, "Name at least one member.");
  return members;
}

function moveOnLadder(call: Call, step: 1 | -1) {
  const { chat } = managedChat(call);
  // New roles are worked out for everybody before any is assigned. Demoting an ADMIN together with
  // a MEMBER fails at the MEMBER, whose index would be -1, and the ADMIN keeps the old role.
  // Promoting GENERAL_STAFF fails likewise at index 3.
  const moves = namedSubordinates(call, chat).map((member) => {
    const role = LADDER[LADDER.indexOf(member.role) + step];
    if (!role) throw new Refusal(400, `There is no ${step > 0 ? "higher" : "lower"} role.`);
    return { member, role };
  });
  for (const { member, role } of moves) member.role = role;
  announceUpdate(call.state, chat);
}

export const memberRoutes: Routes = {
  "member/add"(call) {
    const { chat } = namedChat(call);
    if (chat.type === "PERSONAL" || chat.isFinished) throw new Refusal(400, "Nobody can be added to this chat.");
    // People who are already active are passed over without an error, whereas former members count
    // as new. If nobody is left, no history line is written and the answer is an empty list.
    const newIds = namedPeople(call).filter((userId) => !isActive(chat.members.get(userId)));
    const added = newIds.map((userId) => addMember(chat, userId));
    if (added.length > 0) addHistory(call, chat, "GROUP_ADDED_MEMBERS", newIds);
    return { members: added.map((member) => toMember(call.state, chat, member)) };
  },

  "member/remove"(call) {
    const { chat } = managedChat(call);
    // Tested before the roles, so that owners who name themselves get this answer and not the one
    // about the owner.
    if (namedPeople(call).includes(call.me.id)) throw new Refusal(400, "You cannot remove yourself.");
    const members = namedSubordinates(call, chat);
    // The history line is sent first, so that it also reaches the people who are being removed.
    addHistory(call, chat, "GROUP_REMOVED_MEMBERS", namedPeople(call));
    for (const member of members) removeMember(call.state, chat, member);
  },

  "member/promote": (call) => moveOnLadder(call, 1),

  "member/demote": (call) => moveOnLadder(call, -1),

  /** Only sets a mark: an isolated member can still do all that the others can. */
  "member/isolate"(call) {
    const { chat } = managedChat(call);
    const member = findSubordinate(chat, call.body.text("user_id"));
    member.isIsolated = call.body.flag("is_isolated");
    announceUpdate(call.state, chat);
    return { member: toMember(call.state, chat, member) };
  },

  "member/update-translate-setting"(call) {
    const { chat, member } = namedChat(call);
    // The record is replaced as a whole, not merged key by key as a group's settings are.
    member.translateSetting = call.body.record("translate_setting");
    markChanged(call.state, chat);
  },

  "group-role/list-by-group"(call) {
    const { chat } = namedChat(call);
    // Lists the roles that active members hold, each once: an owner with two plain members gives
    // two entries.
    return [...new Set(activeMembers(chat).map(({ role }) => role))].map((role) => toRole(chat, role));
  },
};
