import { database } from "@/database/database";
import { CancelledMessageModel } from "@/database/records/CancelledMessage";
import { GroupMemberModel } from "@/database/records/GroupMember";
import { isOlderVersion } from "@/database/records/isOlderVersion";
import { type Message, MessageModel, type MessagePatch } from "@/database/records/Message";
import { MessageState } from "@/database/records/MessageState";
import { DraftModel } from "@/database/records/StoredDraft";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { normalizeForSearch } from "@/formats/searchText";
import { isNotNullOrEmpty } from "@/foundation/emptiness";
import { getCancelledMessages } from "./cancellations";
import { endSentDrafts } from "./drafts";
import { matchUnsentRows } from "./matchUnsentRows";
import { getMessage } from "./messageQueries";
import { putPatches, type Rules } from "./putPatches";
import { changeRow } from "./rows";
import { type OptionalList, succeeds, upsert } from "./upsert";

const MODELS = [MessageModel, CancelledMessageModel, GroupMemberModel];

const messageRules: Rules<Message, MessagePatch> = (message, stored) => {
  // A push that could not be matched to its unsent row is stored without a key. The answer to the sending adds it.
  const row_key = stored?.row_key ?? message.row_key;
  if (stored && isOlderVersion(message, stored)) return { ...stored, row_key };
  const { content } = message;
  const text = content?.message ?? "";
  const isContentNew = content !== undefined || !stored;
  const isAwaited = stored?.message_id === 0 || stored?.state === MessageState.STATE_SENT;
  const isJustAccepted = isAwaited && Boolean(message.message_id);
  return {
    creator_id: message.creator_id || undefined,
    row_key,
    state: message.state === undefined && isJustAccepted ? null : message.state,
    // In a delivered message, the service may omit the send time instead of setting it to null.
    schedule_at: message.schedule_at ?? (message.message_id ? null : message.schedule_at),
    is_hide: message.is_hide ?? stored?.is_hide ?? false,
    search_origin_message: isContentNew ? normalizeForSearch(typeof text === "object" ? "" : String(text)) : undefined,
    has_link: isContentNew ? isNotNullOrEmpty(content?.webContent?.url) : undefined,
    quote_message_id: stored ? undefined : (content?.quoteMessage?.message_id ?? 0),
    quote_creator_id: stored ? undefined : (content?.quoteMessage?.creator_id ?? ""),
  };
};

/** Returns, by message id, the id of the unsent or scheduled row that each message replaces. */
async function findUnsentRows(messages: readonly MessagePatch[]): Promise<Map<string, string>> {
  const accepted = messages.filter((message) => message?.message_id);
  const groupIds = new Set(accepted.map((message) => message.group_id).filter((id) => typeof id === "string"));
  const [movedRows, ...unsentByGroup] = await Promise.all([
    database.table(MessageModel).where("state").equals(MessageState.STATE_SENT).toArray(),
    ...[...groupIds].map((groupId) => getMessage(groupId, 0)),
  ]);

  const unsentIds = await matchUnsentRows(unsentByGroup.flat(), accepted);
  for (const moved of movedRows) {
    const copy = accepted.find(
      ({ group_id, message_id }) => group_id === moved.group_id && message_id === moved.message_id,
    );
    if (copy) unsentIds.set(copy.id, moved.id);
  }
  return unsentIds;
}

/** Adds to the notes of cancelled messages the numbers under which they have to be recalled. */
async function numberCancellations(messages: readonly MessagePatch[], unsentIds: Map<string, string>): Promise<void> {
  const notes = await getCancelledMessages();
  for (const [id, unsentId] of [...unsentIds, ...(await matchUnsentRows(notes, messages))]) {
    const note = notes.find((each) => each.id === unsentId);
    const stored = note && (await database.table(MessageModel).get(id));
    if (!stored) continue;
    await changeRow(CancelledMessageModel, note, { message_id: stored.message_id, created_at: stored.created_at });
  }
}

/** Replaces unsent rows by their messages in one write, so that a list never shows neither or both. */
async function storeMessages(messages: readonly MessagePatch[], unsentIds: Map<string, string>): Promise<number> {
  const table = database.table(MessageModel);
  const withKey = (message: MessagePatch) =>
    unsentIds.has(message?.id) ? { ...message, row_key: unsentIds.get(message.id) } : message;
  const taken = await putPatches(MessageModel, messages.map(withKey), messageRules);

  for (const [id, unsentId] of unsentIds) {
    // Only if the message was stored: for a malformed one, the user's own text is kept.
    if (id !== unsentId && (await table.get(id))) await table.delete(unsentId);
  }
  await numberCancellations(messages, unsentIds);
  return taken;
}

/** The user's own messages from the service replace the unsent rows with the same `created_at`. */
export const createOrUpdateMessages = (messages: OptionalList<MessagePatch>): Promise<boolean> =>
  upsert("createOrUpdateMessages", MODELS, messages, async (portion) =>
    storeMessages(portion, await findUnsentRows(portion)),
  );

/** For the answer to a sending: there the unsent row is known, even if the service has changed `created_at`. */
export const replaceUnsentMessage = (unsentId: string, message: MessagePatch): Promise<boolean> =>
  upsert("replaceUnsentMessage", MODELS, [message], (portion) =>
    storeMessages(portion, new Map([[message.id, unsentId]])),
  );

/** A message that the user has entered. */
export interface EnteredMessage extends MessagePatch {
  /** Its text is the chat's draft, which ends in the same write. */
  endsDraft?: boolean;
}

interface SharedWrite {
  readonly messages: EnteredMessage[];
  readonly sessionNumber: number;
  /** Whether all messages were stored. */
  readonly outcome: Promise<boolean>;
}

/** The write of unsent messages that has not begun yet. */
let waitingWrite: SharedWrite | undefined;

function beginSharedWrite(): SharedWrite {
  const messages: EnteredMessage[] = [];
  const close = () => {
    if (waitingWrite?.messages === messages) waitingWrite = undefined;
  };
  const store = async () => {
    close();
    const isComplete = (await putPatches(MessageModel, messages, messageRules)) === messages.length;
    if (isComplete) await endSentDrafts(messages.flatMap(({ group_id, endsDraft }) => (endsDraft && group_id) || []));
    return isComplete;
  };
  const outcome = succeeds("storeUnsentMessage", () =>
    database.write([MessageModel, DraftModel], store).finally(close),
  );
  return { messages, sessionNumber: getSessionNumber(), outcome };
}

/**
 * Stores a message that the user has entered. Messages that come before the write begins join it (group commit). With
 * one write each, a slow machine would fall ever further behind, and a closing window could not wait for all of them.
 */
export async function storeUnsentMessage(message: EnteredMessage): Promise<boolean> {
  if (waitingWrite?.sessionNumber !== getSessionNumber()) waitingWrite = beginSharedWrite();
  const { messages, sessionNumber, outcome } = waitingWrite;
  messages.push(message);
  if (await outcome) return true;
  // Another message in the same write may have caused the failure, so try this one alone.
  return messages.length > 1 && sessionNumber === getSessionNumber() && createOrUpdateMessages([message]);
}
