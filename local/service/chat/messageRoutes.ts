/*
 * Serves a chat's messages: listing, sending, editing, recalling, deleting, hiding and reacting.
 * Routes for an existing message find it through namedMessage or namedOwnMessage, so callers reach
 * only what they can read. Edits, hiding and reactions alter the stored message, mark it as
 * changed and then push it, in that order, so that the push carries the new state. Scheduled
 * messages branch off: they can be rescheduled or sent at once, and recalling one deletes it.
 */
import { Refusal } from "@local/service/http/Refusal";
import type { Routes } from "@local/service/http/Route";
import { activeMemberIds, canRead, isScheduled, type Message, markChanged } from "./Chat";
import { deleteMessages } from "./deleteMessages";
import { deliver, schedule } from "./delivery";
import { namedChat, namedMessage, namedOwnMessage } from "./namedInCall";
import { pushMessage, toMessage } from "./records";
import { readContent, sendMessage } from "./sendMessage";

/**
 * Recalling empties the content, and an edit would fill it again.
 */
function refuseRecalled(message: Message) {
  if (message.is_recalled) throw new Refusal(400, "This message has been recalled.");
}

export const messageRoutes: Routes = {
  "message/list"(call) {
    const { state, body } = call;
    const { chat, member } = namedChat(call);
    const since = body.time("updated_at");
    // Scheduled messages follow the delivered ones, and canRead keeps them from members who may
    // not see them yet. The comparison is strict: a message changed exactly at the given time is
    // not repeated.
    return {
      messages: [...chat.messages, ...chat.scheduled]
        .filter((message) => message.updated_at > since && canRead(member, message))
        .map((message) => toMessage(state, message, member)),
      last_updated_at: new Date(state.stamp()).toISOString(),
    };
  },

  "message/send"(call) {
    const { message, member } = sendMessage(call);
    return toMessage(call.state, message, member);
  },

  "message/update"(call) {
    const { state, body } = call;
    const { chat, member, message } = namedOwnMessage(call);
    refuseRecalled(message);
    const sendTime = body.time("schedule_at");
    const mentions = body.has("mentions") ? body.texts("mentions") : message.mentions;
    // Mentions change only together with the content; sent alone they have no effect. The quoted
    // message is kept unless the new content brings its own. Editing a message that is still
    // waiting does not mark it as edited.
    if (body.has("content")) {
      message.content = { quoteMessage: message.content.quoteMessage, ...readContent(body) };
      message.mentions = mentions;
      message.is_edited = !isScheduled(message);
    }
    // For a delivered message the time is ignored. For a waiting one, schedule keeps the number
    // and replaces the timer.
    if (sendTime && isScheduled(message)) schedule(state, chat, message, sendTime);
    markChanged(state, chat, message);
    pushMessage(state, chat, "UpdatedMessage", message);
    return toMessage(state, message, member);
  },

  "message/recall"(call) {
    const { state } = call;
    const { chat, message } = namedOwnMessage(call);
    // A waiting message vanishes entirely, while a delivered one keeps its place and number as an
    // empty, recalled message.
    if (isScheduled(message)) return deleteMessages(state, chat, [message]);
    message.is_recalled = true;
    message.content = {};
    markChanged(state, chat, message);
    state.connections.push(activeMemberIds(chat), "GroupNewHistoryNoLog", {
      action: "GROUP_RECALL_MESSAGE",
      data: { group_id: chat.id, message_id: message.message_id },
    });
  },

  "message/delete"(call) {
    const { chat, message } = namedOwnMessage(call);
    const isMemo = chat.type === "MYSELF_FOLDER" || message.type === "EXTEND_MESSAGE";
    if (!isMemo) throw new Refusal(400, "Only memos can be deleted.");
    deleteMessages(call.state, chat, [message]);
  },

  "message/toggle-hide"(call) {
    const { state } = call;
    const { chat, member } = namedChat(call);
    // Tested before the message is looked up, so others get 403 whether or not it exists.
    if (chat.type !== "OPEN_CHAT" || member.role !== "OWNER")
      throw new Refusal(403, "Only the owner of an open chat can hide a message.");
    const { message } = namedMessage(call);
    message.is_hide = !message.is_hide;
    markChanged(state, chat, message);
    pushMessage(state, chat, "UpdatedMessage", message);
  },

  "message/react"(call) {
    const { state, body, me } = call;
    const { chat, message } = namedMessage(call);
    refuseRecalled(message);
    const emoji = body.text("reaction_type");
    const { reactions, last_react } = message.reactions;
    // A person appears once per emoji, and a new emoji does not withdraw an earlier one. After A
    // and then B, the person is in both lists and last_react says B.
    message.reactions = {
      reactions: { ...reactions, [emoji]: [...new Set(reactions?.[emoji]).add(me.id)] },
      last_react: { ...last_react, [me.id]: emoji },
    };
    markChanged(state, chat, message);
    pushMessage(state, chat, "UpdatedMessage", message);
  },

  "message/send-schedule-now"(call) {
    const { chat, message } = namedOwnMessage(call);
    if (!isScheduled(message)) throw new Refusal(400, "This message has already been sent.");
    // Sending also cancels the timer, without which the message would go out a second time.
    deliver(call.state, chat, message);
  },
};
