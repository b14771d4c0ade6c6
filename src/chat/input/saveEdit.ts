/**
 * An edit leaves the field when it is sent, so that what is typed next is a new text. If it could not be saved, it comes
 * back when its message is edited again.
 */
import { getGroupHeading } from "@/database/records/groupNames";
import type { Message } from "@/database/records/Message";
import { isWaiting } from "@/database/records/messageOrder";
import { getGroup } from "@/database/repositories/groups";
import { getMessageById } from "@/database/repositories/messageQueries";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { holdClosing, isClosing } from "@/foundation/closing";
import { logFailure } from "@/foundation/logFailure";
import { showErrorToast, showFailure, withdrawFailure } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { fetchGroupMessages, getTimeUnderWay, sendEdit } from "@/messaging";
import { getErrorMessage } from "@/services/http/ApiError";
import { isRefusal } from "@/services/http/failureKinds";
import { reportUnsaved } from "@/services/input/reportUnsaved";
import { restoreDraft, saveDraft } from "./draftStorage";
import { changeDraft, type Draft, type Edit, getDraft, giveBack, type KeptEdit, keepEdit } from "./drafts";
import { getEditedLinkPreview } from "./linkPreview";
import { getMentionedIds } from "./mentions";
import { refusePastTime } from "./sendTime";

const ACTION = "editMessage";

const getStored = (messageId: string): Promise<Message | undefined> => getMessageById(messageId).catch(() => undefined);

const without = (groupId: string, edit: KeptEdit): Pick<Draft, "keptEdits"> => ({
  keptEdits: getDraft(groupId).keptEdits.filter((kept) => kept !== edit),
});

/** What the user has written can still be sent as a new message, but not the recalled text itself. */
function leaveRecalled(groupId: string, { message, text, mentions }: Edit): void {
  if (text !== message.content.message) giveBack(groupId, { text, mentions });
  showErrorToast(translator.t("title_message_deleted"));
}

/** Keeps the edit for its message, and says so. */
async function keepUnsaved(groupId: string, edit: KeptEdit): Promise<void> {
  const session = getSessionNumber();
  // What was written since for the same message began with this text.
  const newer = without(groupId, edit).keptEdits.find(({ message }) => message.id === edit.message.id);
  if (newer?.stage === "sent") return;
  if (!newer) keepEdit(groupId, { ...edit, stage: undefined });
  const group = await getGroup(groupId).catch(() => null);
  if (session !== getSessionNumber()) return;
  reportUnsaved({ title: translator.t("title_chat_edit"), group: group && getGroupHeading(group), isKept: true });
}

function toEditedMessage(groupId: string, message: Message, edit: Edit) {
  const text = edit.text.trim();
  // An earlier edit that is still being saved has changed the text, too.
  const hasNewText = text !== message.content.message || edit.text !== edit.message.content.message;
  return {
    ...message,
    group_id: groupId,
    content:
      isWaiting(message) && !hasNewText
        ? undefined
        : { ...message.content, message: text, webContent: getEditedLinkPreview(text, message.content) },
    mentions: getMentionedIds(edit),
    schedule_at: (isWaiting(message) && edit.scheduleAt) || message.schedule_at,
  };
}

async function save(groupId: string, edit: Edit, hasKeyboard: () => boolean): Promise<boolean> {
  const session = getSessionNumber();
  const sent: KeptEdit = { ...edit, stage: "sent" };
  // Before anything is awaited, so that the next letters belong to the next text.
  changeDraft(groupId, { edit: undefined });
  keepEdit(groupId, sent);
  const draft = getDraft(groupId);
  const stored = saveDraft(groupId);
  // Before the stored message is read, because a time that the service confirms meanwhile will stand there.
  const scheduleAt = edit.scheduleAt ?? getTimeUnderWay(edit.message.id);

  // A scheduled message may have been delivered during the edit, which gives it another number.
  const message = await getStored(edit.message.id);
  if (session !== getSessionNumber()) return false;
  if (!message || message.is_recalled) {
    changeDraft(groupId, without(groupId, sent));
    leaveRecalled(groupId, edit);
    return false;
  }
  if (isWaiting(message) && refusePastTime(scheduleAt ?? message.schedule_at)) {
    // The field gets the edit back only if the user has stayed there, and done nothing since.
    if (getDraft(groupId) === draft && hasKeyboard()) changeDraft(groupId, { ...without(groupId, sent), edit });
    else await keepUnsaved(groupId, sent);
    return false;
  }

  try {
    // If the app ends before the answer comes, the next start must know that this was sent.
    await stored;
    await sendEdit(toEditedMessage(groupId, message, { ...edit, scheduleAt }));
  } catch (error) {
    if (session !== getSessionNumber()) return false;
    logFailure(ACTION, error);
    // Nobody would see the toast. The edit is stored as one without an answer, and the next start tells of it.
    if (isClosing()) return false;
    await keepUnsaved(groupId, sent);
    if (isRefusal(error) && session === getSessionNumber()) showFailure(ACTION, getErrorMessage(error));
    return false;
  }
  if (session === getSessionNumber()) changeDraft(groupId, without(groupId, sent));
  return true;
}

/**
 * The user can go on writing meanwhile. `hasKeyboard` tells whether the chat's field has the focus. Returns whether the
 * service took the change.
 */
export async function saveEdit(groupId: string, hasKeyboard: () => boolean): Promise<boolean> {
  const { edit } = getDraft(groupId);
  if (!edit?.text.trim()) return false;
  withdrawFailure(ACTION);
  return holdClosing(save(groupId, edit, hasKeyboard));
}

const isSaved = (stored: Message, { text, scheduleAt }: Edit): boolean =>
  stored.content.message === text.trim() &&
  (!scheduleAt || !isWaiting(stored) || stored.schedule_at?.getTime() === scheduleAt.getTime());

/** Finds out what became of the edits that were sent before the app ended, and tells the user what was not saved. */
export async function settleEdits(groupId: string): Promise<void> {
  await restoreDraft(groupId);
  const unanswered = getDraft(groupId).keptEdits.filter(({ stage }) => stage === "unanswered");
  if (unanswered.length === 0 || !(await fetchGroupMessages(groupId))) return;
  for (const edit of unanswered) {
    const stored = await getStored(edit.message.id);
    // The user may have opened it meanwhile.
    if (!getDraft(groupId).keptEdits.includes(edit)) continue;
    const isOver = !stored || stored.is_recalled || isSaved(stored, edit);
    if (isOver) changeDraft(groupId, without(groupId, edit));
    else await keepUnsaved(groupId, edit);
  }
}
