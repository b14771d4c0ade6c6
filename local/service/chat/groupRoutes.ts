import { Refusal } from "@local/service/http/Refusal";
import type { Call, Routes } from "@local/service/http/Route";
import { appendMessage, createHistoryLine } from "./appendMessage";
import { activeMemberIds, activeMembers, type Chat, findMembership, markChanged } from "./Chat";
import { namedChat } from "./namedInCall";
import { pushMessage, toGroup } from "./records";
import { removeMember } from "./removeMember";

export const MUTED_FOREVER = -1;

const MUTE_UNTIL = new Map([
  ["NONE", 0],
  ["FOREVER", MUTED_FOREVER],
]);

function addHistory({ state, me }: Call, chat: Chat, action: string, memberIds?: string[]) {
  const line = appendMessage(state, chat, createHistoryLine(chat, me.id, action, memberIds));
  pushMessage(state, chat, "GroupNewHistory", line);
}

function setFinished(call: Call, isFinished: boolean) {
  const { chat } = namedChat(call);
  if (chat.isFinished === isFinished) return;
  chat.isFinished = isFinished;
  addHistory(call, chat, isFinished ? "GROUP_FINISHED" : "GROUP_REOPENED");
}

export const groupRoutes: Routes = {
  "group/list"({ state, body, me }) {
    const since = body.time("updated_at");
    const groups = [];
    const removedIds = [];
    for (const chat of state.chats.values()) {
      const member = chat.members.get(me.id);
      if (!member || (member.removedAt ?? chat.updatedAt) <= since) continue;
      if (member.removedAt) removedIds.push(chat.id);
      else groups.push(toGroup(state, chat, member));
    }
    return { groups, delete_group_ids: removedIds, last_updated_at: new Date(state.stamp()).toISOString() };
  },

  "group/detail"(call) {
    const { chat, member } = namedChat(call);
    return toGroup(call.state, chat, member);
  },

  "member/update-group-pin"({ state, body, me }) {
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

  "member/leave"(call) {
    const { chat, member } = namedChat(call);
    removeMember(call.state, chat, member);
    if (chat.type === "PERSONAL") return;
    const [heir] = activeMembers(chat);
    if (heir && member.role === "OWNER") [heir.role, member.role] = ["OWNER", "MEMBER"];
    addHistory(call, chat, "GROUP_MEMBER_LEFT");
  },

  /** A one-to-one chat goes for the caller alone, a group for everybody. */
  "group/delete"(call) {
    const { chat, member } = namedChat(call);
    if (chat.type === "PERSONAL") return removeMember(call.state, chat, member);
    if (member.role !== "OWNER") throw new Refusal(403, "Only the owner can delete this chat.");
    addHistory(call, chat, "GROUP_REMOVED_MEMBERS", activeMemberIds(chat));
    for (const each of activeMembers(chat)) removeMember(call.state, chat, each);
  },

  "group/finish": (call) => setFinished(call, true),

  "group/reopen": (call) => setFinished(call, false),
};
