/** The chat and the message that a request names, as far as the caller may have them. */
import { Refusal } from "@local/service/http/Refusal";
import type { Call } from "@local/service/http/Route";
import { canRead, findMembership, findMessage } from "./Chat";

export const namedChat = ({ state, body, me }: Call) => findMembership(state, body.text("group_id"), me.id);

export function namedMessage(call: Call) {
  const { chat, member } = namedChat(call);
  const message = findMessage(chat, call.body.integer("message_id"));
  if (!canRead(member, message)) throw new Refusal(404, "This message does not exist.");
  return { chat, member, message };
}

export function namedOwnMessage(call: Call) {
  const named = namedMessage(call);
  if (named.message.creator_id !== call.me.id) throw new Refusal(403, "This is not your message.");
  return named;
}
