import { deleteMessages, recallMessage } from "@/database/repositories/messageChanges";
import { changeByNumber } from "@/messaging/sync/ChatChanges";
import { ChatService } from "@/services/api/ChatService";
import { getErrorCode } from "@/services/http/ApiError";
import { ResponseCode } from "@/services/http/ResponseCode";

/**
 * Rejects only when the service has refused the recall. A scheduled message is deleted instead of marked as recalled,
 * since nobody else has seen it.
 */
export async function recallAtService(groupId: string, messageNumber: number, isScheduled: boolean): Promise<void> {
  const applyHere = () =>
    changeByNumber("recallMessage", () =>
      isScheduled ? deleteMessages(groupId, [messageNumber]) : recallMessage(groupId, messageNumber),
    );

  try {
    await ChatService.recallMessage({ group_id: groupId, message_id: messageNumber });
  } catch (error) {
    // The message is no longer scheduled. No fetch reports its deletion, so the row has to be deleted here.
    if (isScheduled && getErrorCode(error) === ResponseCode.NOT_FOUND) await applyHere();
    throw error;
  }
  await applyHere();
}
