/** The edits of one message have an order, which the service does not know: there, the one that it handles last wins. */
import { isDeepEqual } from "@/database/observation/isDeepEqual";
import type { Message, MessagePatch } from "@/database/records/Message";
import type { MessageContent } from "@/database/records/MessageContent";
import { isWaiting } from "@/database/records/messageOrder";
import { getMessageById } from "@/database/repositories/messageQueries";
import { createOrUpdateMessages } from "@/database/repositories/messages";
import { attempt } from "@/foundation/attempt";
import { logFailure } from "@/foundation/logFailure";
import { guardChatAnswer } from "@/messaging/sync/ChatChanges";
import { fetchGroupMessages } from "@/messaging/sync/fetchGroupMessages";
import { showInChatList } from "@/messaging/sync/showInChatList";
import { ChatService } from "@/services/api/ChatService";
import { isPassingFailure } from "@/services/http/failureKinds";
import { PostQueue } from "./PostQueue";
import { prepareMessageForSend } from "./prepareMessageForSend";

/** The stored message with its changes. Without `content`, only the send time is changed. */
export interface EditedMessage extends MessagePatch {
  group_id: string;
  message_id: number;
}

interface Edit {
  readonly message: EditedMessage;
  /** A newer edit decides what this one would have changed. */
  isOvertaken: boolean;
  /** Rejects when the service has not taken the edit. */
  outcome?: Promise<void>;
}

const posts = new PostQueue();

/** By message id, oldest first: the edits without an outcome so far. */
const edits = new Map<string, readonly Edit[]>();

const enteredIn = ({ title = "", message = "", files = [] }: MessageContent) => [
  title,
  message,
  files.map(({ url }) => url),
];

const hasText = (stored: Message, { content }: MessagePatch): boolean =>
  Boolean(content && isDeepEqual(enteredIn(stored.content), enteredIn(content)));

const hasTime = (stored: Message, { schedule_at }: MessagePatch): boolean =>
  isDeepEqual(stored.schedule_at, schedule_at);

/** Returns the checks that fail because the stored message lacks what this edit has changed. */
function findMissing(stored: Message, message: MessagePatch) {
  // A text's edit names the send time, too, but a delivered message no longer has one.
  const checks = [...(message.content ? [hasText] : []), ...(isWaiting(stored) || !message.content ? [hasTime] : [])];
  return checks.filter((has) => !has(stored, message));
}

const getStored = (id: string) => getMessageById(id).catch(() => undefined);

/** Otherwise the user would be asked to save an edit that everybody already sees. */
async function hasArrived(message: EditedMessage): Promise<boolean> {
  if (!(await fetchGroupMessages(message.group_id))) return false;
  const stored = await getStored(message.id);
  return stored !== undefined && findMissing(stored, message).length === 0;
}

async function post(message: EditedMessage): Promise<void> {
  try {
    await guardChatAnswer(async () => {
      const edited = await posts.add(message.id, () => ChatService.editMessage(prepareMessageForSend(message)));
      await createOrUpdateMessages([edited]);
      await attempt("editMessage", () => showInChatList(message.group_id, edited));
    });
  } catch (error) {
    if (!isPassingFailure(error) || !(await hasArrived(message))) throw error;
  }
}

/** Whether an older edit was handled later. A change from another device, however, is not undone. */
async function isOverwritten(message: EditedMessage, older: readonly Edit[]): Promise<boolean> {
  const stored = older.length > 0 ? await getStored(message.id) : undefined;
  if (!stored) return false;
  return findMissing(stored, message).some((has) => older.some((edit) => has(stored, edit.message)));
}

/** The send time that the user has chosen last, if the service has not confirmed it yet. */
export function getTimeUnderWay(id: string): Date | undefined {
  const time = edits.get(id)?.findLast(({ message }) => !message.content)?.message.schedule_at;
  return time ? new Date(time) : undefined;
}

function leave(edit: Edit): void {
  const { id } = edit.message;
  const others = edits.get(id)?.filter((other) => other !== edit) ?? [];
  if (others.length > 0) edits.set(id, others);
  else edits.delete(id);
}

async function run(edit: Edit, older: readonly Edit[]): Promise<void> {
  const { message } = edit;
  try {
    await post(message);
    // Including what they send again.
    await Promise.allSettled(older.map(({ outcome }) => outcome));
    if ((await isOverwritten(message, older)) && !edit.isOvertaken) await post(message);
  } catch (error) {
    if (!edit.isOvertaken) throw error;
    logFailure("editMessage", error);
  } finally {
    leave(edit);
  }
}

/**
 * Rejects when the service refuses the edit or gives no answer. Resolves when the message has it for good, or when a
 * newer edit decides what the message says.
 */
export function sendEdit(message: EditedMessage): Promise<void> {
  const older = edits.get(message.id) ?? [];
  for (const former of older) former.isOvertaken ||= Boolean(message.content || !former.message.content);
  const edit: Edit = { message, isOvertaken: false };
  edits.set(message.id, [...older, edit]);
  edit.outcome = run(edit, older);
  return edit.outcome;
}
