import { MessageType } from "@/database/records/MessageType";
import type { UnsentMessage } from "@/database/records/messageBuilders";
import { attempt } from "@/foundation/attempt";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { outbox, Sending } from "./outbox";
import { type SendCallbacks, sendMessage } from "./sendMessage";
import { storeEntered } from "./storeEntered";

/**
 * Stores a message from one of `MessageModel`'s builders, which shows it, and starts sending it. Returns whether it
 * was stored; when it was not, nothing is sent and the caller gives the user their content back.
 */
export async function submitMessage(message: UnsentMessage, callbacks: SendCallbacks = {}): Promise<boolean> {
  const sending = new Sending(message);
  outbox.set(message.id, sending);

  if (!(await storeEntered(message))) {
    outbox.delete(message.id);
    await attempt("submitMessage", () => callbacks.onFailure?.(new Error("The message could not be stored")));
    return false;
  }
  void sendMessage(sending, callbacks).finally(() => outbox.delete(message.id));
  // An album's message is sent whenever its upload ends, and must not scroll the chat away from what is being read.
  if (message.type === MessageType.ALBUM) return true;
  await attempt("submitMessage", () => eventBus.emit(AppEvent.MESSAGE_SUBMITTED, { groupId: message.group_id }));
  return true;
}
