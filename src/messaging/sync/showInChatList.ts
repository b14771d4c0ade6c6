import type { Group } from "@/database/records/Group";
import type { MessagePatch } from "@/database/records/Message";
import { getChatRepository } from "@/database/repositories/ChatRepository";
import { isOwnMessage } from "@/database/repositories/isOwnMessage";
import { fetchGroupDetail } from "./fetchGroupDetail";

/**
 * Makes the message the group's newest, unless a newer one stands there. The group of a new chat is fetched first.
 * Answers the group as it was before, or nothing when it could not be had.
 */
export async function showInChatList(groupId: string, message: MessagePatch): Promise<Group | undefined> {
  const repository = getChatRepository();
  const group =
    (await repository.getGroup(groupId)) ?? ((await fetchGroupDetail(groupId)) && (await repository.getGroup(groupId)));
  if (!group) return undefined;

  const messageNumber = message.message_id ?? 0;
  // A reaction to an old message would otherwise redraw the group's row for nothing.
  const isLongRead =
    messageNumber < (group.latest_message.message_id ?? 0) && messageNumber <= (group.latest_seen ?? 0);
  if (!isLongRead) await repository.updateLatestMessage(groupId, message, await isOwnMessage(message, groupId));
  return group;
}
