/** A folder of support chats is itself a group, whose members are the staff. A customer owns each chat in it. */
import { Refusal } from "@local/service/http/Refusal";
import type { Call, Routes } from "@local/service/http/Route";
import type { ServiceState } from "@local/service/ServiceState";
import { announceUpdate } from "./announcements";
import { activeMemberIds, activeMembers, addMember, type Chat, createChat, isActive } from "./Chat";
import { givenName, namedChat, namedPeople } from "./namedInCall";
import { toFolder, toMember } from "./records";
import { removeMember } from "./removeMember";

const TABS_OF_EVERYBODY = [
  { id: "DEFAULT", pinned: 1 },
  { id: "INDEX", pinned: 2 },
];

/**
 * Membership is looked up before the folder terms are tested. A group without terms is refused
 * with 404, and handing the terms back separately spares callers a second check for undefined.
 */
function namedFolder(call: Call) {
  const { chat: folder, member } = namedChat(call);
  if (!folder.folderTerms) throw new Refusal(404, "This folder does not exist.");
  return { folder, terms: folder.folderTerms, member };
}

/**
 * Create and update both read the whole draft before they change anything, so a refusal leaves no
 * half-made folder. Suggestions that are left out become an empty list, which means that an update
 * without them clears the stored ones.
 */
function readDraft(call: Call) {
  const { body, me } = call;
  const staffIds = namedPeople(call);
  if (!staffIds.includes(me.id)) throw new Refusal(400, "The owner must be among the consultants.");
  return { name: givenName(call), staffIds, suggestions: body.has("suggestions") ? body.texts("suggestions") : [] };
}

/** The folder's own group and its chats, without those that were deleted: they must not get members again. */
const withItsChats = (state: ServiceState, folder: Chat): Chat[] => [
  folder,
  ...[...state.chats.values()].filter((chat) => chat.parentId === folder.id && activeMembers(chat).length > 0),
];

/**
 * Staff who leave the folder also leave its chats, except a chat that they own as its customer.
 * The folder itself is exempt from that exception, as otherwise its owner could not be dismissed
 * when the folder is deleted.
 */
function dismiss(state: ServiceState, folder: Chat, userId: string) {
  for (const chat of withItsChats(state, folder)) {
    const member = chat.members.get(userId);
    const isCustomer = chat !== folder && member?.role === "OWNER";
    if (isActive(member) && !isCustomer) removeMember(state, chat, member);
  }
}

/**
 * Former staff are passed in because they are no longer active and would not hear of the change.
 * With Mina and Daniel before and Mina and Jihoon after, the set yields three ids, each once.
 */
function announceFolder(state: ServiceState, folder: Chat, formerStaffIds: string[]) {
  const members = activeMembers(folder).map((member) => toMember(state, folder, member));
  const staffIds = [...new Set([...formerStaffIds, ...activeMemberIds(folder)])];
  const content = { data: { group: { ...toFolder(folder), members } } };
  state.connections.push(staffIds, "GroupFolderNewHistoryNoLog", { content });
  for (const chat of withItsChats(state, folder)) announceUpdate(state, chat);
}

export const folderRoutes: Routes = {
  "group-folder/list"({ state, me }) {
    const isMine = (chat: Chat) => chat.folderTerms && isActive(chat.members.get(me.id));
    return { groups: [...TABS_OF_EVERYBODY, ...[...state.chats.values()].filter(isMine).map(toFolder)] };
  },

  "group-folder/detail": (call) => toFolder(namedFolder(call).folder),

  "group-folder/create"(call) {
    const { name, staffIds, suggestions } = readDraft(call);
    // The draft already contains the caller, so the set drops the second mention.
    const folder = createChat(call.state, {
      type: "SUPPORT_FOLDER",
      name,
      memberIds: [...new Set([call.me.id, ...staffIds])],
      folderTerms: { feeType: "FREE", suggestions },
    });
    announceFolder(call.state, folder, []);
    return toFolder(folder);
  },

  "group-folder/update"(call) {
    const { state } = call;
    const { folder, terms, member } = namedFolder(call);
    if (member.role !== "OWNER") throw new Refusal(403, "Only the owner can change this folder.");
    const { name, staffIds, suggestions } = readDraft(call);
    // Read before anybody is added, because both loops below compare with it. From Mina and Daniel
    // to Mina and Jihoon, Jihoon is added and Daniel dismissed.
    const formerIds = activeMemberIds(folder);
    folder.name = name;
    terms.suggestions = suggestions;
    for (const chat of withItsChats(state, folder)) {
      // Only newcomers are added, so staff who left a single chat are not put back into it by a
      // later update. A newcomer who is already active in a chat, for instance as its customer,
      // keeps that membership.
      for (const id of staffIds) if (!formerIds.includes(id) && !isActive(chat.members.get(id))) addMember(chat, id);
    }
    // The owner cannot be dismissed here: only the owner gets this far, and readDraft insists that
    // the caller is in the list.
    for (const id of formerIds) if (!staffIds.includes(id)) dismiss(state, folder, id);
    announceFolder(state, folder, formerIds);
    return toFolder(folder);
  },

  "group-folder/leave"(call) {
    const { state, body, me } = call;
    const { folder, terms, member } = namedFolder(call);
    if (member.role === "OWNER") {
      const heir = body.has("assignee") ? folder.members.get(body.text("assignee")) : undefined;
      if (terms.feeType !== "PAID" || !isActive(heir) || heir === member) {
        throw new Refusal(400, "The owner can only leave a paid folder, by handing it to one of its members.");
      }
      // The role passes on before the owner goes. Without an heir, nobody left in the folder could
      // update or delete it, since both demand the OWNER role.
      [heir.role, member.role] = ["OWNER", "MEMBER"];
    }
    dismiss(state, folder, me.id);
    announceFolder(state, folder, [me.id]);
  },

  "group-folder/delete"(call) {
    const { folder, member } = namedFolder(call);
    if (member.role !== "OWNER") throw new Refusal(403, "Only the owner can delete this folder.");
    // A folder counts as deleted once it has no active members. Customers stay in the chats that
    // they own.
    for (const userId of activeMemberIds(folder)) dismiss(call.state, folder, userId);
  },
};
