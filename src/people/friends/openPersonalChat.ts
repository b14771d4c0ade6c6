/*
 * Closes the member profile and add-friend modals, then passes the person and a group id to the
 * function that the port currently holds. Without a user id, nothing happens at all.
 */
import { getPersonalGroupId } from "@/database/records/chatIds";
import type { UserPatch } from "@/database/records/User";
import { createPort } from "@/foundation/createPort";
import { getUid } from "@/foundation/storage/session";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";

export interface ChatPartner {
  group_id: string;
  user: UserPatch;
}

/** Opens the one-to-one chat with a person, even if the service has not created it yet. */
export const personalChatPort = createPort<(partner: ChatPartner) => void>(() => {});

export function openPersonalChat({ group_id, user }: { group_id?: string | null; user?: UserPatch | null }): void {
  if (!user?.id) return;
  modalManager.close(ModalName.MEMBER_PROFILE_MODAL);
  modalManager.close(ModalName.ADD_FRIEND_MODAL);
  // `||` makes an empty group id count as missing, like null; the id is then computed from the ids
  // of both users.
  personalChatPort.current({ group_id: group_id || getPersonalGroupId(user.id, getUid() ?? ""), user });
}
