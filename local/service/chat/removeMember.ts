/*
 * Ends a membership by stamping the member instead of deleting it, after withdrawing the person's
 * scheduled messages; a later personal message can clear the stamp again.
 */
import type { ServiceState } from "@local/service/ServiceState";
import { type Chat, type Member, markChanged } from "./Chat";
import { unschedule } from "./delivery";

export function removeMember(state: ServiceState, chat: Chat, member: Member) {
  for (const message of chat.scheduled) if (message.creator_id === member.userId) unschedule(state, chat, message);
  member.removedAt = state.stamp();
  member.clearedUpTo = chat.lastNumber;
  member.latestSeen = chat.lastNumber;
  member.pinned = -1;
  markChanged(state, chat);
}
