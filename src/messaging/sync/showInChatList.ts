import type { MessagePatch } from "@/database/records/Message";
import { getGroup, updateLatestMessage } from "@/database/repositories/groups";
import { isOwnMessage } from "@/database/repositories/isOwnMessage";
import { fetchGroupDetail } from "./fetchGroupDetail";

/** Makes the message the newest of a stored group, unless a newer one stands there. It may run inside a write. */
export async function showIfListed(groupId: string, message: MessagePatch): Promise<void> {
  const group = await getGroup(groupId);
  if (!group) return;

  const messageNumber = message.message_id ?? 0;
  // A reaction to an old message would otherwise redraw the group's row for nothing.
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
