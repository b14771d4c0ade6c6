import { getChatRepository } from "@/database/repositories/ChatRepository";
import { attempt } from "@/messaging/attempt";
import { ChatService } from "@/services/api/ChatService";

/** Rejects only when the service has not taken the message back. */
export async function recallAtService(groupId: string, messageNumber: number): Promise<void> {
  await ChatService.recallMessage({ group_id: groupId, message_id: messageNumber });

  const repository = getChatRepository();
  // Nobody else has seen a scheduled message, so it leaves no trace.
  await attempt("recallMessage", () =>
    messageNumber < 0
      ? repository.deleteMessages(groupId, [messageNumber])
      : repository.recallMessage(groupId, messageNumber),
  );
}
