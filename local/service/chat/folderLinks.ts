/** How a customer reaches a folder's staff. Anybody who knows the folder's id may do so. */
import { Refusal } from "@local/service/http/Refusal";
import type { Call, OpenRoutes } from "@local/service/http/Route";
import type { ServiceState } from "@local/service/ServiceState";
import { announceUpdate } from "./announcements";
import { activeMemberIds, activeMembers, type Chat, createChat, isActive } from "./Chat";
import { toFolder } from "./records";

/** A folder without members has been deleted, and is not found. */
function findFolder(state: ServiceState, folderId: string): Chat {
  const folder = state.chats.get(folderId);
  if (!folder?.folderTerms || activeMembers(folder).length === 0) throw new Refusal(404, "This folder does not exist.");
  return folder;
}

export function findOpenFolder(state: ServiceState, folderId: string): Chat {
  const folder = findFolder(state, folderId);
  if (folder.folderTerms?.isExpired) throw new Refusal(400, "This folder has expired.");
  return folder;
}

/** Returns the customer's one chat in the folder, or nothing for a member of its staff. */
export function openSupportChat({ state, body, me }: Call): Chat | undefined {
  const folder = findOpenFolder(state, body.text("parent_id"));
  if (isActive(folder.members.get(me.id))) return undefined;

  const isMine = (chat: Chat) => chat.parentId === folder.id && isActive(chat.members.get(me.id));
  const existing = [...state.chats.values()].find(isMine);
  if (existing) return existing;

  const memberIds = [me.id, ...activeMemberIds(folder)];
  const chat = createChat(state, { type: "SUPPORT_FOLDER", parentId: folder.id, memberIds });
  announceUpdate(state, chat);
  return chat;
}

export const folderLinkRoutes: OpenRoutes = {
  "group-folder/basic-detail"({ state, body }) {
    const { id, name, status } = toFolder(findFolder(state, body.text("group_id")));
    return { id, name, status };
  },
};
