/** Each command takes a message's number, does nothing for an unsent one, and returns whether it succeeded. */

import { deleteMessages, updateMessageReaction } from "@/database/repositories/messageChanges";
import { attempt } from "@/foundation/attempt";
import { holdClosing } from "@/foundation/closing";
import { changeByNumber } from "@/messaging/sync/ChatChanges";
import { ChatService } from "@/services/api/ChatService";
import { getErrorCode } from "@/services/http/ApiError";
import { ResponseCode } from "@/services/http/ResponseCode";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { underOverlay } from "@/services/requests/underOverlay";

const command = async (tag: string, messageNumber: number, work: () => Promise<unknown>): Promise<boolean> =>
  messageNumber !== 0 && holdClosing(attempt(tag, work));

/** Unlike the others, this one covers the window and shows a failure. */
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

export const reactMessage = (groupId: string, messageNumber: number, emoji: string): Promise<boolean> =>
  command("reactMessage", messageNumber, async () => {
    await ChatService.reactMessage({ group_id: groupId, message_id: messageNumber, reaction_type: emoji });
    await updateMessageReaction(groupId, messageNumber, emoji);
  });

/** The delivered message arrives by a push. */
export const sendScheduleNow = (groupId: string, messageNumber: number): Promise<boolean> =>
  command("sendScheduleNow", messageNumber, () =>
    ChatService.sendScheduleNow({ group_id: groupId, message_id: messageNumber }),
  );
