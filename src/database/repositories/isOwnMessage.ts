import type { MessagePatch } from "@/database/records/Message";
import { isMyUid } from "@/foundation/storage/session";
import { getGroupMemberByIds } from "./members";

/** In an open chat, the service gives the sender's profile id, so the member row is needed. */
export async function isOwnMessage({ creator_id, creator }: MessagePatch, groupId: string): Promise<boolean> {
  if (isMyUid(creator_id) || isMyUid(creator?.original_id)) return true;
  const senders = creator_id ? await getGroupMemberByIds(groupId, [creator_id]) : [];
  return senders.some((sender) => isMyUid(sender.original_id));
}
