/** A series has one chat. Its creator owns it, and the watchers who have accepted are its members. */
import { activeMembers, addMember, type Chat, createChat, findChat, markChanged } from "@local/service/chat/Chat";
import { namedChat } from "@local/service/chat/namedInCall";
import { toGroup } from "@local/service/chat/records";
import { removeMember } from "@local/service/chat/removeMember";
import { Refusal } from "@local/service/http/Refusal";
import type { Routes } from "@local/service/http/Route";
import type { ServiceState } from "@local/service/ServiceState";
import { type Item, seriesOf } from "./Item";

/**
 * The chat begins with the creator alone and unlisted. "group/detail-calendar" clears that mark
 * for the member who opens the chat.
 */
export function createItemChat(state: ServiceState, creatorId: string): Chat {
  const chat = createChat(state, { type: "CALENDAR_EVENT", memberIds: [creatorId] });
  for (const member of chat.members.values()) member.isUnlisted = true;
  return chat;
}

/**
 * Accepting one item of the series is enough, so a person who refuses another occurrence still
 * belongs to the chat.
 */
export const acceptedIdsOf = (item: Item): Set<string> =>
  new Set(
    seriesOf(item).flatMap(({ watchers }) =>
      watchers.flatMap((each) => (each.status === "ACCEPTED" ? each.userId : [])),
    ),
  );

/**
 * Leaves an active member as they are. Somebody who was removed comes back with their former role.
 */
function admit(chat: Chat, userId: string) {
  const member = chat.members.get(userId);
  if (!member || member.removedAt) addMember(chat, userId, member?.role).isUnlisted = true;
}

/** Follows a change of the watchers. People who left the chat or were added to it by hand are not touched. */
export function updateItemChat(state: ServiceState, head: Item, formerIds: Set<string>) {
  const chat = state.chats.get(head.chatId);
  if (!chat) return;
  const acceptedIds = acceptedIdsOf(head);
  const isDeleted = !state.plannerItems.has(head.id);
  // Only differences count. If a and b had accepted before and b and c have now, a is removed, c
  // is admitted, and b is left alone even if they have left the chat. Once the head is deleted,
  // every active member is removed.
  for (const member of activeMembers(chat)) {
    if (isDeleted || (formerIds.has(member.userId) && !acceptedIds.has(member.userId)))
      removeMember(state, chat, member);
  }
  for (const userId of acceptedIds) if (!formerIds.has(userId)) admit(chat, userId);
  const { event_type, name, title, content } = head.details;
  // The chat holds a copy of the head's texts, so it must be refreshed after each change. The id
  // leads from the chat back to the item.
  chat.calendarEvent = { id: head.id, event_type, name, title, content };
  markChanged(state, chat);
}

export const itemChatRoutes: Routes = {
  "group/detail-calendar"(call) {
    const { state, body, me } = call;
    const chat = findChat(state, body.text("group_id"));
    const head = state.plannerItems.get(chat.calendarEvent?.id ?? "");
    if (!head) throw new Refusal(404, "This chat does not exist.");
    // Must come before `namedChat`, so that an entitled person who is not an active member has
    // joined by the time their member entry is fetched.
    if (head.creatorId === me.id || acceptedIdsOf(head).has(me.id)) admit(chat, me.id);
    const { member } = namedChat(call);
    member.isUnlisted = false;
    markChanged(state, chat);
    return toGroup(state, chat, member, call.utcOffset);
  },
};
