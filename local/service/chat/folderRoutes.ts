/** A folder of support chats is itself a group, whose members are the staff. A customer owns each chat in it. */
import { Refusal } from "@local/service/http/Refusal";
import type { Call, Routes } from "@local/service/http/Route";
import type { ServiceState } from "@local/service/ServiceState";
import { activeMembers, type Chat, type Member } from "./Chat";
import { namedChat } from "./namedInCall";
import { toFolder } from "./records";
import { removeMember } from "./removeMember";

const TABS_OF_EVERYBODY = [
  { id: "DEFAULT", pinned: 1 },
  { id: "INDEX", pinned: 2 },
];

function namedFolder(call: Call) {
  const { chat: folder, member } = namedChat(call);
  if (!folder.folderTerms) throw new Refusal(404, "This folder does not exist.");
  return { folder, member };
}

function dismiss(state: ServiceState, folder: Chat, { userId }: Member) {
  for (const chat of state.chats.values()) {
    const member = chat === folder || chat.parentId === folder.id ? chat.members.get(userId) : undefined;
    if (member) removeMember(state, chat, member);
  }
}

export const folderRoutes: Routes = {
  "group-folder/list"({ state, me }) {
    const isMine = (chat: Chat) => chat.folderTerms && activeMembers(chat).some(({ userId }) => userId === me.id);
    return { groups: [...TABS_OF_EVERYBODY, ...[...state.chats.values()].filter(isMine).map(toFolder)] };
  },

  "group-folder/leave"(call) {
    const { folder, member } = namedFolder(call);
    if (member.role === "OWNER") throw new Refusal(403, "The owner cannot leave this folder.");
    dismiss(call.state, folder, member);
  },

  "group-folder/delete"(call) {
    const { folder, member } = namedFolder(call);
    if (member.role !== "OWNER") throw new Refusal(403, "Only the owner can delete this folder.");
    for (const each of activeMembers(folder)) dismiss(call.state, folder, each);
  },
};
