/** Ending and resuming the user's part in a group. Each shows its own failure, and returns whether it went through. */

import { showSuccessToast } from "@/kit/feedback/toasts";
import { type TextKey, translator } from "@/locales/translator";
import { removeGroups } from "@/messaging/sync/ChatChanges";
import { fetchGroupList } from "@/messaging/sync/fetchGroupList";
import { ChatService } from "@/services/api/ChatService";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { underOverlay } from "@/services/requests/underOverlay";

async function end(
  tag: string,
  groupId: string,
  send: (request: { group_id: string }) => Promise<unknown>,
  notice: TextKey,
  under = underOverlay,
): Promise<boolean> {
  const work = async () => {
    await send({ group_id: groupId });
    await removeGroups([groupId]);
    showSuccessToast(translator.t(notice));
  };
  const isGone = await under(tag, work, alertLostConnection);
  // If only the answer was lost, the group is gone at the service, which would refuse a second try.
  if (!isGone) void fetchGroupList();
  return isGone;
}

export const deleteGroup = (groupId: string, under?: typeof underOverlay): Promise<boolean> =>
  end("deleteGroup", groupId, ChatService.deleteGroup, "msg_delete_group_chat_success", under);

export const leaveGroup = (groupId: string, under?: typeof underOverlay): Promise<boolean> =>
  end("leaveGroup", groupId, ChatService.leaveMember, "msg_leave_group_chat_success", under);

/** The new status arrives with the pushed history line. */
export const reopenGroup = (groupId: string): Promise<boolean> =>
  underOverlay("reopenGroup", () => ChatService.reopenGroup({ group_id: groupId }), alertLostConnection);

/** Ends a support chat until somebody reopens it. The new status arrives with the pushed history line. */
export const finishGroup = (groupId: string): Promise<boolean> =>
  underOverlay("finishGroup", () => ChatService.finishGroup({ group_id: groupId }), alertLostConnection);
