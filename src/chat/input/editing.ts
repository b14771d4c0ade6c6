import type { GroupMember } from "@/database/records/GroupMember";
import type { Message } from "@/database/records/Message";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { editMessage } from "@/messaging";
import { changeDraft, getDraft } from "./drafts";
import { getEditedLinkPreview } from "./linkPreview";
import { getMentionedIds, toMention } from "./mentions";
import { refusePastTime } from "./sendDraft";

/** Only a scheduled message that has not been delivered has a send time to change. */
export const isWaiting = (message: Message): boolean => message.message_id < 0;

export function startEdit(groupId: string, message: Message, members: readonly GroupMember[]): void {
  const mentioned = members.filter((member) => message.mentions.includes(member.member_id)).map(toMention);
  const scheduleAt = (isWaiting(message) && message.schedule_at) || undefined;
  changeDraft(groupId, { edit: { message, text: message.content.message ?? "", mentioned, scheduleAt } });
}

export const endEdit = (groupId: string): void => changeDraft(groupId, { edit: undefined });

export async function saveEdit(groupId: string): Promise<void> {
  const { edit } = getDraft(groupId);
  const text = edit?.text.trim();
  if (!edit || !text || refusePastTime(edit.scheduleAt)) return;

  const { message } = edit;
  const session = getSessionNumber();
  endEdit(groupId);
  const isSaved = await editMessage({
    ...message,
    content: { ...message.content, message: text, webContent: getEditedLinkPreview(text, message.content) },
    mentions: getMentionedIds(text, edit.mentioned),
    schedule_at: isWaiting(message) ? edit.scheduleAt : message.schedule_at,
  });
  if (!isSaved && session === getSessionNumber()) changeDraft(groupId, { edit });
}
