/** How a message reaches the members: at once, or when its time has come. */
import type { ServiceState } from "@local/service/ServiceState";
import { appendMessage } from "./appendMessage";
import { type Chat, isScheduled, type Message, markChanged } from "./Chat";
import { pushMessage } from "./records";

const LONGEST_TIMER_MS = 2 ** 31 - 1;

export function deliver(state: ServiceState, chat: Chat, message: Message) {
  const waitingNumber = message.message_id;
  unschedule(state, chat, message);
  message.schedule_at = null;
  message.delivered_at = new Date().toISOString();
  // A new message brings a one-to-one chat back to a member who had deleted it.
  if (chat.type === "PERSONAL") for (const member of chat.members.values()) member.removedAt = undefined;
  appendMessage(state, chat, message);
  if (waitingNumber < 0) {
    state.connections.push([message.creator_id], "ForwardedMessage", {
      group_id: chat.id,
      message_id: waitingNumber,
      new_message_id: message.message_id,
      delivered_at: message.delivered_at,
    });
  }
  pushMessage(state, chat, "NewMessage", message);
}

/** Until its time, the message has a negative number and only its sender sees it. Also reschedules one. */
export function schedule(state: ServiceState, chat: Chat, message: Message, time: number) {
  if (!isScheduled(message)) {
    chat.lastScheduledNumber -= 1;
    message.message_id = chat.lastScheduledNumber;
    chat.scheduled.push(message);
  }
  message.schedule_at = new Date(time).toISOString();
  markChanged(state, chat, message);

  const wait = () => {
    const timer = setTimeout(
      () => (Date.now() >= time ? deliver(state, chat, message) : wait()),
      Math.min(Math.max(0, time - Date.now()), LONGEST_TIMER_MS),
    );
    state.deliveryTimers.set(message.id, timer);
  };
  clearTimeout(state.deliveryTimers.get(message.id));
  wait();
}

export function unschedule(state: ServiceState, chat: Chat, message: Message) {
  clearTimeout(state.deliveryTimers.get(message.id));
  state.deliveryTimers.delete(message.id);
  chat.scheduled = chat.scheduled.filter((each) => each !== message);
}
