/** Each command takes a message's number, does nothing for an unsent one, and returns whether it succeeded. */

import { deleteMessages, updateMessageReaction } from "@/database/repositories/messageChanges";
import { attempt } from "@/foundation/attempt";
import { holdClosing } from "@/foundation/closing";
import { changeByNumber } from "@/messaging/sync/ChatChanges";
import { ChatService } from "@/services/api/ChatService";
import { getErrorCode } from "@/services/http/ApiError";
import { ResponseCode } from "@/services/http/ResponseCode";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { underOverlay, withoutOverlay } from "@/services/requests/underOverlay";

/** Covers the window, and shows a failure. */
export async function removeMessage(groupId: string, messageNumber: number): Promise<boolean> {
  const work = async () => {
    await ChatService.deleteMessage({ group_id: groupId, message_id: messageNumber }).catch((error) => {
      // It was deleted on another device while this one was offline, which no fetch reports.
      if (getErrorCode(error) !== ResponseCode.NOT_FOUND) throw error;
    });
    await changeByNumber("removeMessage", () => deleteMessages(groupId, [messageNumber]));
  };
  return messageNumber !== 0 && underOverlay("removeMessage", work, alertLostConnection);
}

/** A failure shows itself: the reaction does not appear. */
export async function reactMessage(groupId: string, messageNumber: number, emoji: string): Promise<boolean> {
  const work = async () => {
    await ChatService.reactMessage({ group_id: groupId, message_id: messageNumber, reaction_type: emoji });
    await updateMessageReaction(groupId, messageNumber, emoji);
  };
  return messageNumber !== 0 && holdClosing(attempt("reactMessage", work));
}

/** The delivered message arrives by a push. Shows a failure. */
export async function sendScheduleNow(groupId: string, messageNumber: number): Promise<boolean> {
  const send = () => ChatService.sendScheduleNow({ group_id: groupId, message_id: messageNumber });
  return messageNumber !== 0 && withoutOverlay("sendScheduleNow", send, alertLostConnection);
}
