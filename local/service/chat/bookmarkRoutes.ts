import { randomUUID } from "node:crypto";
import { Refusal } from "@local/service/http/Refusal";
import type { Routes } from "@local/service/http/Route";
import { markChanged } from "./Chat";
import { namedMessage } from "./namedInCall";
import { toBookmark } from "./records";

export const bookmarkRoutes: Routes = {
  "bookmark/create"(call) {
    const { chat, member, message } = namedMessage(call);
    const id = member.bookmarks.get(message.id) ?? randomUUID();
    member.bookmarks.set(message.id, id);
    markChanged(call.state, chat, message);
    return toBookmark(id, message);
  },

  "bookmark/delete"({ state, body, me }) {
    const id = body.text("id");
    for (const chat of state.chats.values()) {
      const bookmarks = chat.members.get(me.id)?.bookmarks ?? new Map<string, string>();
      for (const [messageKey, bookmarkId] of bookmarks) {
        if (bookmarkId !== id) continue;
        bookmarks.delete(messageKey);
        const message = [...chat.messages, ...chat.scheduled].find((each) => each.id === messageKey);
        markChanged(state, chat, message);
        return true;
      }
    }
    throw new Refusal(404, "This bookmark does not exist.");
  },
};
