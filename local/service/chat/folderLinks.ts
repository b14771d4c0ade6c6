/** How a customer reaches a folder's staff. Whoever knows the folder's id may. */
import { Refusal } from "@local/service/http/Refusal";
import type { Call, OpenRoutes } from "@local/service/http/Route";
import type { ServiceState } from "@local/service/ServiceState";
import { announceUpdate } from "./announcements";
import { activeMemberIds, activeMembers, type Chat, createChat, isActive } from "./Chat";
import { toFolder } from "./records";

/** One that was deleted has nobody left in it. */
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

/** A customer has one chat in a folder, and its staff have none. */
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
