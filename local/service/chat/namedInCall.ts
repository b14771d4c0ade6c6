/** The chat, the people and the message that a request names, as far as the caller may have them. */
import { Refusal } from "@local/service/http/Refusal";
import type { Call } from "@local/service/http/Route";
import { canRead, findMembership, findMessage } from "./Chat";

export const namedChat = ({ state, body, me }: Call) => findMembership(state, body.text("group_id"), me.id);

/**
 * Any role but MEMBER passes, so ADMIN and GENERAL_STAFF manage a chat as well as its OWNER.
 */
export function managedChat(call: Call) {
  const named = namedChat(call);
  if (named.member.role === "MEMBER") throw new Refusal(403, "Only a manager of the chat can do this.");
  return named;
}

/** The ids in `members`, each once. */
export function namedPeople({ state, body }: Call): string[] {
  const userIds = [...new Set(body.texts("members"))];
  // One unknown id refuses the whole list; an empty list passes, and callers who need somebody
  // must check for that.
  if (!userIds.every((userId) => state.people.has(userId))) throw new Refusal(400, "This person does not exist.");
  return userIds;
}

export function givenName({ body }: Call): string {
  const name = body.has("name") ? body.text("name") : "";
  // Trimming serves the test only: surrounding spaces stay in the returned name.
  if (!name.trim()) throw new Refusal(400, "The name must not be blank.");
  return name;
}

export function namedMessage(call: Call) {
  const { chat, member } = namedChat(call);
  const message = findMessage(chat, call.body.integer("message_id"));
  // An unreadable message is refused with 404, as if it did not exist.
  if (!canRead(member, message)) throw new Refusal(404, "This message does not exist.");
  return { chat, member, message };
}

export function namedOwnMessage(call: Call) {
  const named = namedMessage(call);
  // Compares real user ids. The creator_id that toMessage sends can be a profile's id instead.
  if (named.message.creator_id !== call.me.id) throw new Refusal(403, "This is not your message.");
  return named;
}
