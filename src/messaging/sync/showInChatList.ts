import type { MessagePatch } from "@/database/records/Message";
import { getGroup, updateLatestMessage } from "@/database/repositories/groups";
import { isOwnMessage } from "@/database/repositories/isOwnMessage";
import { fetchGroupDetail } from "./fetchGroupDetail";

/**
 * Makes the message the newest one of a stored group, unless the group has a newer one. May be called inside a write.
 */
export async function showIfListed(groupId: string, message: MessagePatch): Promise<void> {
  const group = await getGroup(groupId);
  if (!group) return;

  const messageNumber = message.message_id ?? 0;
  // Otherwise a reaction to an old message would needlessly redraw the group's row.
  const isLongRead =
    messageNumber < (group.latest_message.message_id ?? 0) && messageNumber <= (group.latest_seen ?? 0);
  if (!isLongRead) await updateLatestMessage(groupId, message, await isOwnMessage(message, groupId));
}

export async function fetchGroupIfNew(groupId: string): Promise<void> {
  if (!(await getGroup(groupId))) await fetchGroupDetail(groupId);
}

/** For a message that the user has sent or changed. The group of a new chat is fetched first. */
export async function showInChatList(groupId: string, message: MessagePatch): Promise<void> {
  await fetchGroupIfNew(groupId);
  await showIfListed(groupId, message);
}
