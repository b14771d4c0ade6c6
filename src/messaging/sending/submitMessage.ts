import { MessageType } from "@/database/records/MessageType";
import type { UnsentMessage } from "@/database/records/messageBuilders";
import { attempt } from "@/foundation/attempt";
import { holdClosing } from "@/foundation/closing";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { GroupQueue } from "@/messaging/GroupQueue";
import { outbox, Sending } from "./outbox";
import { type SendCallbacks, sendMessage } from "./sendMessage";
import { storeEntered } from "./storeEntered";

interface SubmitOptions extends SendCallbacks {
  /** The message is what the user has written in the chat's field, so that draft ends when it is stored. */
  endsDraft?: boolean;
}

let turnsOfThisGo: GroupQueue | undefined;

/** Messages that are submitted in one go, such as several picked files, share their turns. */
function joinTurns(): GroupQueue {
  if (!turnsOfThisGo) queueMicrotask(() => (turnsOfThisGo = undefined));
  turnsOfThisGo ??= new GroupQueue();
  return turnsOfThisGo;
}

/**
 * Stores a message from one of `MessageModel`'s builders, which shows it, and starts sending it. Returns whether it
 * was stored; when it was not, nothing is sent and the caller gives the user their content back.
 */
export async function submitMessage(
  message: UnsentMessage,
  { endsDraft, ...callbacks }: SubmitOptions = {},
): Promise<boolean> {
  const sending = new Sending(message, joinTurns());
  outbox.set(message.id, sending);

  if (!(await storeEntered({ ...message, endsDraft }))) {
    outbox.delete(message.id);
    await attempt("submitMessage", () => callbacks.onFailure?.(new Error("The message could not be stored")));
    return false;
  }
  void holdClosing(sendMessage(sending, callbacks)).finally(() => outbox.delete(message.id));
  // An album's message is sent whenever its upload ends, and must not scroll the chat away from what is being read.
  if (message.type === MessageType.ALBUM) return true;
  await attempt("submitMessage", () => eventBus.emit(AppEvent.MESSAGE_SUBMITTED, { groupId: message.group_id }));
  return true;
}
