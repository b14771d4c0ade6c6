/**
 * What is written under each post, and the comments that are on their way. Both outlive the field, since people press
 * Enter and read on. Kept in memory until the session ends.
 */
import { create } from "zustand";
import { commentEvent } from "@/boards/posts/postOperations";
import { joinTexts, type MentioningText } from "@/chat";
import type { BoardComment } from "@/database/records/BoardComment";
import { translator } from "@/locales/translator";
import { withdrawReport } from "@/services/input/reportUnsaved";
import { saveForm } from "@/services/input/saveForm";
import type { Attempt } from "@/services/requests/createOnce";
import type { FailureListener } from "@/services/requests/FailureListener";
import { storeClearing } from "@/services/stores/storeClearing";
import { EMPTY_TEXT, replaceMentionNamesByIds } from "./commentText";

export interface CommentInput {
  written: MentioningText;
  /** The comment that this one replies to. */
  target: BoardComment | undefined;
}

interface PostInput extends CommentInput {
  /** Comments without an answer so far, oldest first. */
  unsent: readonly CommentInput[];
  /** The first of what has come back into the field, if it may have arrived nevertheless. */
  lost: (CommentInput & { isErased?: boolean }) | undefined;
  /** Why the last comment was refused. */
  failure: string;
  attempt: Attempt;
  /** How many fields of this post are on the screen. */
  fields: number;
}

const NOTHING: CommentInput = { written: EMPTY_TEXT, target: undefined };

const start = (): PostInput => ({ ...NOTHING, unsent: [], lost: undefined, failure: "", attempt: {}, fields: 0 });

const useInputs = create<Readonly<Record<string, PostInput>>>(() => ({}));

storeClearing.subscribe(() => useInputs.setState({}, true));

const untouched = start();

export const useCommentInput = (eventId: string): PostInput => useInputs((inputs) => inputs[eventId] ?? untouched);

const read = (eventId: string): PostInput => useInputs.getState()[eventId] ?? start();

export const changeComment = (eventId: string, change: Partial<PostInput>): void =>
  useInputs.setState({ [eventId]: { ...read(eventId), ...change } });

export function writeComment(eventId: string, written: MentioningText): void {
  const { lost } = read(eventId);
  changeComment(eventId, { written, ...(lost && !written.text && { lost: { ...lost, isErased: true } }) });
}

/** Empties the field. What is being sent is not affected, and comes back if it is refused. */
export const dropComment = (eventId: string): void =>
  changeComment(eventId, {
    ...NOTHING,
    lost: undefined,
    failure: "",
    ...(read(eventId).unsent.length === 0 && { attempt: {} }),
  });

/** Returns the function to call when the field has gone or is hidden. */
export function showCommentField(eventId: string): () => void {
  const count = (step: number) => changeComment(eventId, { fields: Math.max(0, read(eventId).fields + step) });
  count(1);
  // After a sign-out, nothing is left to count down.
  return () => count(-1);
}

const join = (earlier: CommentInput, later: CommentInput): CommentInput => ({
  written: joinTexts(earlier.written, later.written),
  target: later.target ?? earlier.target,
});

/** A comment that may have arrived is sent apart from what was written below it, or it would stand there twice. */
function separate(entered: CommentInput, lost: CommentInput | undefined): CommentInput[] {
  const { text, mentions } = entered.written;
  const start = lost ? lost.written.text.length + 1 : 0;
  if (!lost || !text.slice(start).trim() || text.slice(0, start) !== `${lost.written.text}\n`) return [entered];
  const later = mentions.filter((mention) => mention.start >= start);
  const moved = later.map((mention) => ({ ...mention, start: mention.start - start }));
  return [lost, { ...entered, written: { text: text.slice(start), mentions: moved } }];
}

const toRequest = (eventId: string, { written, target }: CommentInput) => ({
  id: eventId,
  ...replaceMentionNamesByIds(written),
  quote_id: target?.quote_id || target?.id,
  comment_reply_id: target?.id,
});

/** Sends one comment after the other, so that they stand in the order in which they were written. */
async function sendUnsent(eventId: string, onSent: (sent: CommentInput) => void, onFailure: FailureListener) {
  const { attempt } = read(eventId);
  for (let next = read(eventId).unsent[0]; next; next = read(eventId).unsent[0]) {
    const isSent = await commentEvent(toRequest(eventId, next), onFailure, attempt);
    const { unsent, written, target } = read(eventId);
    // The session has ended.
    if (unsent[0] !== next) return false;
    if (!isSent) {
      const lost = attempt.lost && next;
      changeComment(eventId, { unsent: [], lost, ...[...unsent, { written, target }].reduce(join) });
      return false;
    }
    changeComment(eventId, { unsent: unsent.slice(1) });
    onSent(next);
  }
  return true;
}

/**
 * Sends what is written. The field is free for the next comment at once; if this one fails, it is put back in front of
 * that. `group` names the place to those who have read on.
 */
export async function sendComment(
  eventId: string,
  group: string | undefined,
  onSent: (sent: CommentInput) => void,
): Promise<void> {
  const { written, target, unsent, lost, failure } = read(eventId);
  const form = { title: translator.t("title_comment_announcement_action_reply"), group };
  if (failure) withdrawReport(form);
  const entered = separate({ written, target }, lost);
  // What is written in an emptied field is another comment than the lost one, unless that was pasted or typed again.
  const isOther = lost?.isErased && !written.text.startsWith(lost.written.text);
  changeComment(eventId, {
    ...NOTHING,
    lost: undefined,
    failure: "",
    unsent: [...unsent, ...entered],
    ...(isOther && { attempt: {} }),
  });
  if (unsent.length > 0) return;
  await saveForm((onFailure) => sendUnsent(eventId, onSent, onFailure), {
    ...form,
    isKept: true,
    isOpen: () => read(eventId).fields > 0,
    leave: () => {},
    showFailure: (failure) => changeComment(eventId, { failure }),
  });
}
