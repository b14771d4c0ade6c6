import type { GroupMember } from "@/database/records/GroupMember";
import type { Message } from "@/database/records/Message";
import { isWaiting } from "@/database/records/messageOrder";
import { getMessageById } from "@/database/repositories/messageQueries";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { showErrorToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { editMessage } from "@/messaging";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { keepUntilStored } from "./draftStorage";
import { changeDraft, type Edit, getDraft, giveBack } from "./drafts";
import { getEditedLinkPreview } from "./linkPreview";
import { getMentionedIds, placeMentions, toMention } from "./mentions";
import { refusePastTime } from "./sendTime";

export function startEdit(groupId: string, message: Message, members: readonly GroupMember[]): void {
  const mentioned = members.filter((member) => message.mentions.includes(member.member_id)).map(toMention);
  const scheduleAt = (isWaiting(message) && message.schedule_at) || undefined;
  const text = message.content.message ?? "";
  changeDraft(groupId, { edit: { message, text, mentions: placeMentions(text, mentioned), scheduleAt } });
}

export const endEdit = (groupId: string): void => changeDraft(groupId, { edit: undefined });

/** What the user has written can still be sent as a new message, but not the recalled text itself. */
function leaveRecalled(groupId: string, { message, text, mentions }: Edit): void {
  endEdit(groupId);
  if (text !== message.content.message) giveBack(groupId, { text, mentions });
  showErrorToast(translator.t("title_message_deleted"));
}

/** Returns whether the service took the change. */
export async function saveEdit(groupId: string): Promise<boolean> {
  const { edit } = getDraft(groupId);
  const text = edit?.text.trim();
  if (!edit || !text) return false;

  const session = getSessionNumber();
  // A scheduled message may have been delivered during the edit, which gives it another number.
  const message = await getMessageById(edit.message.id).catch(() => undefined);
  if (getDraft(groupId).edit?.message !== edit.message) return false;
  if (!message || message.is_recalled) {
    leaveRecalled(groupId, edit);
    return false;
  }
  if (isWaiting(message) && refusePastTime(edit.scheduleAt)) return false;

  endEdit(groupId);
  const isTimeAlone = isWaiting(message) && text === message.content.message;
  const edited = {
    ...message,
    content: isTimeAlone
      ? undefined
      : { ...message.content, message: text, webContent: getEditedLinkPreview(text, message.content) },
    mentions: getMentionedIds(edit),
    schedule_at: isWaiting(message) ? edit.scheduleAt : message.schedule_at,
  };
  const saving = editMessage(edited, alertLostConnection);
  keepUntilStored(groupId, saving);
  const isSaved = await saving;
  if (!isSaved && session === getSessionNumber()) changeDraft(groupId, { edit });
  return isSaved;
}
