/*
 * Turns a send request into a message that is delivered at once or scheduled for later. The body
 * is read before the chat is opened, so a malformed request creates no chat. Sending is
 * repeatable: `chat.sent` remembers each message under its sender and client id, and a second
 * request gets the first message back.
 */
import { Fields } from "@local/service/http/Fields";
import { Refusal } from "@local/service/http/Refusal";
import type { Call } from "@local/service/http/Route";
import { findPerson } from "@local/service/social/Person";
import { createMessage } from "./appendMessage";
import { createChat, findMembership, type Message, personalChatId } from "./Chat";
import { deliver, schedule } from "./delivery";
import { pushMessage } from "./records";

export function sendMessage(call: Call) {
  const { state, body, me } = call;
  // The id comes from the request, so the sender's own id is part of the key: two members may use
  // the same one.
  const sentKey = `${me.id} ${body.text("id")}`;
  const type = body.text("type");
  const content = readContent(body);
  const mentions = body.texts("mentions");
  const createdAt = state.echoesCreatedAt ? body.time("created_at") : undefined;
  const sendTime = body.time("schedule_at");

  const { chat, member } = findMembership(state, openChat(call, body.text("group_id")), me.id);
  const earlier = chat.sent.get(sentKey);
  // Comes before the check for an ended chat, so repeating a message that got through still
  // succeeds.
  if (earlier) return { message: earlier, member };
  if (chat.isFinished) throw new Refusal(403, "This conversation has ended.");

  const message = { ...createMessage(chat, me.id, type, content, createdAt || undefined), mentions };
  chat.sent.set(sentKey, message);
  // A missing `schedule_at` reads as 0 and is delivered at once, like a time that has already
  // passed.
  if (sendTime > Date.now()) {
    schedule(state, chat, message, sendTime);
    pushMessage(state, chat, "UpdatedMessage", message);
  } else {
    deliver(state, chat, message);
  }
  return { message, member };
}

/** Refuses files that were not uploaded before: an object address of the sender's page opens nowhere else. */
export function readContent(body: Fields): Message["content"] {
  const content = body.record("content");
  for (const file of new Fields(content).records("files")) {
    if (file.text("url").startsWith("blob:")) throw new Refusal(400, "A file of this message was not uploaded.");
  }
  return content;
}

/** A one-to-one chat is created by its first message. */
function openChat({ state, me }: Call, groupId: string): string {
  const otherId = groupId.split("&").find((id) => id !== me.id);
  // Ids that `personalChatId` would not build for these two people are passed on unchanged, and
  // `findMembership` deals with them.
  if (!otherId || groupId !== personalChatId(me.id, otherId)) return groupId;
  const other = findPerson(state, otherId);
  if (other.relations.get(me.id) === "BLOCK" || me.relations.get(otherId) === "BLOCK") {
    throw new Refusal(403, "You cannot send messages to this user.");
  }
  const chat = state.chats.get(groupId) ?? createChat(state, { type: "PERSONAL", memberIds: [me.id, otherId] });
  const member = chat.members.get(me.id);
  // Writing again brings back a sender who had removed the chat.
  if (member) member.removedAt = undefined;
  return groupId;
}
