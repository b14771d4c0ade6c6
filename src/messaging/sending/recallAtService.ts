import { deleteMessages, recallMessage } from "@/database/repositories/messageChanges";
import { changeByNumber } from "@/messaging/sync/ChatChanges";
import { ChatService } from "@/services/api/ChatService";
import { getErrorCode } from "@/services/http/ApiError";
import { ResponseCode } from "@/services/http/ResponseCode";

/**
 * Rejects only when the service has not taken the message back. Nobody else has seen a scheduled one, so that leaves
 * no trace.
 */
export async function recallAtService(groupId: string, messageNumber: number, isScheduled: boolean): Promise<void> {
  const applyHere = () =>
    changeByNumber("recallMessage", () =>
      isScheduled ? deleteMessages(groupId, [messageNumber]) : recallMessage(groupId, messageNumber),
    );

  try {
    await ChatService.recallMessage({ group_id: groupId, message_id: messageNumber });
  } catch (error) {
    // It waits no longer. No fetch tells of a deletion, so the row would stay for good.
    if (isScheduled && getErrorCode(error) === ResponseCode.NOT_FOUND) await applyHere();
    throw error;
  }
  await applyHere();
}
