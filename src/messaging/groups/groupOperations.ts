/** Ending and resuming the user's part in a group. Each shows its own failure, and returns whether it went through. */

import { showSuccessToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { removeGroups } from "@/messaging/sync/ChatChanges";
import { ChatService } from "@/services/api/ChatService";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { underOverlay } from "@/services/requests/underOverlay";

export const deleteGroup = (groupId: string): Promise<boolean> =>
  underOverlay(
    "deleteGroup",
    async () => {
      await ChatService.deleteGroup({ group_id: groupId });
      await removeGroups([groupId]);
      showSuccessToast(translator.t("msg_delete_group_chat_success"));
    },
    alertLostConnection,
  );

export const leaveGroup = (groupId: string): Promise<boolean> =>
  underOverlay(
    "leaveGroup",
    async () => {
      await ChatService.leaveMember({ group_id: groupId });
      await removeGroups([groupId]);
      showSuccessToast(translator.t("msg_leave_group_chat_success"));
    },
    alertLostConnection,
  );

/** The new status arrives with the pushed history line. */
export const reopenGroup = (groupId: string): Promise<boolean> =>
  underOverlay("reopenGroup", () => ChatService.reopenGroup({ group_id: groupId }), alertLostConnection);

/** Ends a support chat until somebody reopens it. The new status arrives with the pushed history line. */
export const finishGroup = (groupId: string): Promise<boolean> =>
  underOverlay("finishGroup", () => ChatService.finishGroup({ group_id: groupId }), alertLostConnection);
