/*
 * Moves edits into and out of the message field. Beginning a reply or another edit first leaves
 * the open one, which is kept if it has changes and dropped if not. A kept edit returns when its
 * message is edited again.
 */
import type { GroupMember } from "@/database/records/GroupMember";
import type { Message } from "@/database/records/Message";
import { changeDraft, getDraft, hasChanges, keepEdit, withoutEditOf } from "./drafts";
import { placeMentions, toMention } from "./mentions";

function leaveEdit(groupId: string): void {
  const { edit } = getDraft(groupId);
  changeDraft(groupId, { edit: undefined });
  if (edit && hasChanges(edit)) keepEdit(groupId, edit);
}

export function startReply(groupId: string, quote: Message): void {
  leaveEdit(groupId);
  changeDraft(groupId, { quote });
}

/** Goes on with what was written before for the same message, also while that is being saved. */
export function startEdit(groupId: string, message: Message, members: readonly GroupMember[]): void {
  // Must run before `keptEdits` is read, so that a changed edit of this same message is found
  // there and goes on.
  leaveEdit(groupId);
  const { keptEdits } = getDraft(groupId);
  const kept = keptEdits.find((edit) => edit.message.id === message.id);
  if (kept) {
    const { stage, ...edit } = kept;
    const content = { ...message.content, message: edit.text };
    // The message as it will be once saved. If "Hi" is being saved as "Hey", a reopened "Hey" then
    // counts as unchanged.
    const asSent = { ...message, content, schedule_at: edit.scheduleAt ?? message.schedule_at };
    if (stage === "sent") changeDraft(groupId, { edit: { ...edit, message: asSent } });
    else changeDraft(groupId, { edit: { ...edit, message }, keptEdits: withoutEditOf(keptEdits, message) });
    return;
  }
  const mentioned = members.filter((member) => message.mentions.includes(member.member_id)).map(toMention);
  const text = message.content.message ?? "";
  changeDraft(groupId, { edit: { message, text, mentions: placeMentions(text, mentioned) } });
}

/**
 * Unlike `leaveEdit`, this keeps nothing of the changes.
 */
export const endEdit = (groupId: string): void => changeDraft(groupId, { edit: undefined });
