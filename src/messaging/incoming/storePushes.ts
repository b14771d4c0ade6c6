/** Stores pushed messages in batches: those of a burst share a transaction, and each chat's row changes only once. */
import { database } from "@/database/database";
import type { Group } from "@/database/records/Group";
import type { MessagePatch } from "@/database/records/Message";
import { getDeliveredNumber } from "@/database/records/messageOrder";
import { clearGroupUnread, getGroup } from "@/database/repositories/groups";
import { isOwnMessage } from "@/database/repositories/isOwnMessage";
import { raiseSeenMarks } from "@/database/repositories/members";
import { getNewestDelivered } from "@/database/repositories/messageQueries";
import { createOrUpdateMessages } from "@/database/repositories/messages";
import { assertStored } from "@/messaging/assertStored";
import { showIfListed } from "@/messaging/sync/showInChatList";

export interface Push {
  groupId: string;
  message: MessagePatch;
  kind: "new" | "updated" | "historyLine";
}

/** What one batch of pushes has brought to one chat. */
export interface Arrival {
  pushes: readonly Push[];
  /** Missing when the chat is not stored. */
  group: Group | undefined;
  /** The new messages that the user did not write. */
  fromOthers: readonly MessagePatch[];
}

export const newMessagesOf = (pushes: readonly Push[]): MessagePatch[] =>
  pushes.filter(({ kind }) => kind === "new").map(({ message }) => message);

/** Call it inside a write. A message also marks the earlier ones as seen by its sender. */
async function enterInChat(groupId: string, pushes: readonly Push[], newest?: MessagePatch): Promise<Arrival> {
  const messages = newMessagesOf(pushes);
  const ownIds = new Set<MessagePatch["creator_id"]>();
  const oneOfEachSender = new Map(messages.map((message) => [message.creator_id, message]));
  for (const [id, message] of oneOfEachSender) if (await isOwnMessage(message, groupId)) ownIds.add(id);
  const own = messages.filter(({ creator_id }) => ownIds.has(creator_id));

  const group = (await getGroup(groupId)) ?? undefined;
  if (newest) await showIfListed(groupId, newest);
  if (group && own.length > 0) await clearGroupUnread(groupId, Math.max(...own.map(getDeliveredNumber)));
  await raiseSeenMarks(
    messages.map((message) => ({
      groupId,
      memberId: message.creator_id ?? "",
      messageNumber: getDeliveredNumber(message),
    })),
  );
  return { pushes, group, fromOthers: messages.filter(({ creator_id }) => !ownIds.has(creator_id)) };
}

/** Stores a push, and returns what its whole batch has brought, by chat id. */
export const storePush = database.batchAfterUser(async (pushes: Push[]): Promise<ReadonlyMap<string, Arrival>> => {
  assertStored(await createOrUpdateMessages(pushes.map(({ message }) => message)));

  const arrivals = new Map<string, Arrival>();
  for (const groupId of new Set(pushes.map((push) => push.groupId))) {
    const ofChat = pushes.filter((push) => push.groupId === groupId);
    const shown = ofChat.filter(({ kind }) => kind !== "historyLine").map(({ message }) => message);
    // The sort is stable, so the later of two versions of the same message is taken.
    const newest = shown.sort((one, other) => getDeliveredNumber(one) - getDeliveredNumber(other)).at(-1);
    arrivals.set(groupId, await enterInChat(groupId, ofChat, newest));
  }
  return arrivals;
});

/** For a chat whose group was fetched after its messages, which may have been recalled or deleted meanwhile. */
export const enterInNewChat = (groupId: string, pushes: readonly Push[], sessionNumber: number): Promise<Arrival> =>
  database.writeAfterUser(async () => {
    return enterInChat(groupId, pushes, await getNewestDelivered(groupId));
  }, sessionNumber);
