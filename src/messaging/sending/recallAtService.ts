import { getChatRepository } from "@/database/repositories/ChatRepository";
import { attempt } from "@/messaging/attempt";
import { ChatService } from "@/services/api/ChatService";

/** Answers whether the service has taken the message back. */
export async function recallAtService(groupId: string, messageNumber: number): Promise<boolean> {
  const request = { group_id: groupId, message_id: messageNumber };
  if (!(await attempt("recallMessage", () => ChatService.recallMessage(request)))) return false;

  const repository = getChatRepository();
  // Nobody else has seen a scheduled message, so it leaves no trace.
  await attempt("recallMessage", () =>
    messageNumber < 0
      ? repository.deleteMessages(groupId, [messageNumber])
      : repository.recallMessage(groupId, messageNumber),
  );
  return true;
}
