/** How the members hear that a chat has changed. */
import type { Call } from "@local/service/http/Route";
import type { ServiceState } from "@local/service/ServiceState";
import { appendMessage, createHistoryLine } from "./appendMessage";
import { activeMemberIds, type Chat, markChanged } from "./Chat";
import { pushMessage } from "./records";

export function addHistory({ state, me }: Call, chat: Chat, action: string, memberIds?: string[]) {
  const line = appendMessage(state, chat, createHistoryLine(chat, me.id, action, memberIds));
  pushMessage(state, chat, "GroupNewHistory", line);
}

/** For a change that adds no history line to the chat. */
export function announceUpdate(state: ServiceState, chat: Chat) {
  markChanged(state, chat);
  const update = { action: "GROUP_UPDATED", data: { group: { id: chat.id } } };
  state.connections.push(activeMemberIds(chat), "GroupNewHistoryNoLog", update);
}
