/*
 * Keeps each member's private bookmarks on messages. They are stored in the member's map by
 * message id, whereas changing and deleting name the bookmark's own id, so `namedBookmark` has to
 * search for it. Each change also marks the message as changed, so that the next incremental
 * fetches bring it.
 */
import { randomUUID } from "node:crypto";
import { Refusal } from "@local/service/http/Refusal";
import type { Call, Routes } from "@local/service/http/Route";
import { type Chat, type Member, markChanged } from "./Chat";
import { givenName, namedChat, namedMessage } from "./namedInCall";
import { toBookmark } from "./records";

/** Leaves out bookmarks of deleted messages. */
const bookmarksIn = (chat: Chat, member: Member) =>
  [...chat.messages, ...chat.scheduled].flatMap((message) => {
    const bookmark = member.bookmarks.get(message.id);
    return bookmark ? [{ bookmark, message }] : [];
  });

function namedBookmark({ state, body, me }: Call) {
  const id = body.text("id");
  // The request names no chat, so the caller's bookmarks are searched chat by chat. Chats in which
  // they have none are skipped before their messages are walked through.
  for (const chat of state.chats.values()) {
    const member = chat.members.get(me.id);
    if (!member?.bookmarks.size) continue;
    const found = bookmarksIn(chat, member).find(({ bookmark }) => bookmark.id === id);
    if (found) return { chat, member, ...found };
  }
  throw new Refusal(404, "This bookmark does not exist.");
}

export const bookmarkRoutes: Routes = {
  "bookmark/create"(call) {
    const { chat, member, message } = namedMessage(call);
    // Bookmarking a message twice keeps the first bookmark with its id and name.
    const bookmark = member.bookmarks.get(message.id) ?? { id: randomUUID(), name: "" };
    member.bookmarks.set(message.id, bookmark);
    markChanged(call.state, chat, message);
    return toBookmark(bookmark, message);
  },

  "bookmark/list"(call) {
    const { chat, member } = namedChat(call);
    return { bookmarks: bookmarksIn(chat, member).map(({ bookmark, message }) => toBookmark(bookmark, message)) };
  },

  "bookmark/update"(call) {
    const { chat, bookmark, message } = namedBookmark(call);
    bookmark.name = givenName(call);
    markChanged(call.state, chat, message);
    return toBookmark(bookmark, message);
  },

  "bookmark/delete"(call) {
    const { chat, member, message } = namedBookmark(call);
    member.bookmarks.delete(message.id);
    markChanged(call.state, chat, message);
    return true;
  },
};
