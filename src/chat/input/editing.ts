import type { GroupMember } from "@/database/records/GroupMember";
import type { Message } from "@/database/records/Message";
import { isWaiting } from "@/database/records/messageOrder";
import { getMessageById } from "@/database/repositories/messageQueries";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { delay } from "@/foundation/delay";
import { showErrorToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { editMessage } from "@/messaging";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { withoutOverlay } from "@/services/requests/underOverlay";
import { keepUntilStored } from "./draftStorage";
import { changeDraft, type Edit, getDraft, giveBack } from "./drafts";
import { getEditedLinkPreview } from "./linkPreview";
import { getMentionedIds, placeMentions, toMention } from "./mentions";
import { refusePastTime } from "./sendTime";

/** In milliseconds. */
const LONGEST_HOLD = 1000;

/** An edit that is left half-way, for another message or for a reply, comes back when its message is edited again. */
function leaveEdit(groupId: string): Edit | undefined {
  const { edit, unsavedEdit } = getDraft(groupId);
  const left = edit && edit.text !== edit.message.content.message ? edit : unsavedEdit;
  changeDraft(groupId, { edit: undefined, unsavedEdit: left });
  return left;
}

export function startReply(groupId: string, quote: Message): void {
  leaveEdit(groupId);
  changeDraft(groupId, { quote });
}

export function startEdit(groupId: string, message: Message, members: readonly GroupMember[]): void {
  const unsavedEdit = leaveEdit(groupId);
  if (unsavedEdit?.message.id === message.id) {
    changeDraft(groupId, { edit: { ...unsavedEdit, message }, unsavedEdit: undefined });
    return;
  }
  const mentioned = members.filter((member) => message.mentions.includes(member.member_id)).map(toMention);
  const scheduleAt = (isWaiting(message) && message.schedule_at) || undefined;
  const text = message.content.message ?? "";
  changeDraft(groupId, { edit: { message, text, mentions: placeMentions(text, mentioned), scheduleAt } });
}

export const endEdit = (groupId: string): void => changeDraft(groupId, { edit: undefined });

/** What the user has written can still be sent as a new message, but not the recalled text itself. */
function leaveRecalled(groupId: string, { message, text, mentions }: Edit): void {
  changeDraft(groupId, { unsavedEdit: undefined });
  if (text !== message.content.message) giveBack(groupId, { text, mentions });
  showErrorToast(translator.t("title_message_deleted"));
}

/** If the user is writing something else by now, the edit comes back when that message is edited again. */
function bringBack(groupId: string, edit: Edit, formerText: string): void {
  const draft = getDraft(groupId);
  const isWriting = draft.edit !== undefined || draft.text !== formerText;
  changeDraft(groupId, isWriting ? { unsavedEdit: edit } : { edit, unsavedEdit: undefined });
}

/** The user can go on writing meanwhile. Returns whether the service took the change. */
export async function saveEdit(groupId: string): Promise<boolean> {
  const { edit, text: formerText } = getDraft(groupId);
  const text = edit?.text.trim();
  if (!edit || !text) return false;

  const session = getSessionNumber();
  // Before anything is awaited, so that the next letters belong to the next text.
  changeDraft(groupId, { edit: undefined, unsavedEdit: edit });
  // A scheduled message may have been delivered during the edit, which gives it another number.
  const message = await getMessageById(edit.message.id).catch(() => undefined);
  if (session !== getSessionNumber()) return false;
  if (!message || message.is_recalled) {
    leaveRecalled(groupId, edit);
    return false;
  }
  if (isWaiting(message) && refusePastTime(edit.scheduleAt)) {
    bringBack(groupId, edit, formerText);
    return false;
  }

  const isTimeAlone = isWaiting(message) && text === message.content.message;
  const edited = {
    ...message,
    content: isTimeAlone
      ? undefined
      : { ...message.content, message: text, webContent: getEditedLinkPreview(text, message.content) },
    mentions: getMentionedIds(edit),
    schedule_at: isWaiting(message) ? edit.scheduleAt : message.schedule_at,
  };
  const saving = editMessage(edited, alertLostConnection, withoutOverlay);
  // An answer that takes longer must not keep the next text from being stored.
  keepUntilStored(groupId, Promise.race([saving, delay(LONGEST_HOLD)]));
  const isSaved = await saving;
  if (session !== getSessionNumber()) return isSaved;
  if (!isSaved) bringBack(groupId, edit, formerText);
  else if (getDraft(groupId).unsavedEdit === edit) changeDraft(groupId, { unsavedEdit: undefined });
  return isSaved;
}
