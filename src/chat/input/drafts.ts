/** Unsent input, by group. `draftStorage` keeps it in the database; at sign-out it is deleted. */
import { create } from "zustand";
import type { Message } from "@/database/records/Message";
import type { PickedFile } from "@/media";
import { storeClearing } from "@/services/stores/storeClearing";
import { joinTexts, type MentioningText } from "./mentions";

/** The content of the text field and the schedule bar. */
export interface Writing extends MentioningText {
  scheduleAt?: Date;
}

/** Its `scheduleAt` is the time that the user has chosen in it. Without one, the message keeps its own. */
export interface Edit extends Writing {
  message: Message;
}

export const hasChanges = ({ message, text, scheduleAt }: Edit): boolean =>
  text !== message.content.message ||
  (scheduleAt !== undefined && scheduleAt.getTime() !== message.schedule_at?.getTime());

/** An edit that is not in the field. It comes back there only when its message is edited again. */
export interface KeptEdit extends Edit {
  /** "sent" while the answer is awaited, "unanswered" if the app has ended meanwhile. Missing when the user has left it. */
  stage?: "sent" | "unanswered";
}

export interface Draft extends Writing {
  /** The send time of what was sent last, or of the text that an earlier run has left. */
  usedTime?: Date;
  quote?: Message;
  /** Picked files are lost when the app ends. */
  files: readonly PickedFile[];
  /** The edit in the field. Its text is shown in place of the draft's until it ends. */
  edit?: Edit;
  /** At most one for each message. */
  keptEdits: readonly KeptEdit[];
}

export const NO_TEXT: MentioningText = { text: "", mentions: [] };

const EMPTY: Draft = { ...NO_TEXT, files: [], keptEdits: [] };

export const useDrafts = create<Readonly<Record<string, Draft>>>(() => ({}));

export const getDraft = (groupId: string): Draft => useDrafts.getState()[groupId] ?? EMPTY;

export const useDraft = <Selected>(groupId: string, select: (draft: Draft) => Selected): Selected =>
  useDrafts((drafts) => select(drafts[groupId] ?? EMPTY));

export const getWriting = (draft: Draft): Writing => draft.edit ?? draft;

export const changeDraft = (groupId: string, change: Partial<Draft>): void =>
  useDrafts.setState({ [groupId]: { ...getDraft(groupId), ...change } });

export function changeWriting(groupId: string, change: Partial<Writing>): void {
  const { edit } = getDraft(groupId);
  changeDraft(groupId, edit ? { edit: { ...edit, ...change } } : change);
}

export const attachFiles = (groupId: string, files: readonly PickedFile[]): void =>
  changeDraft(groupId, { files: [...getDraft(groupId).files, ...files] });

export const withoutEditOf = (edits: readonly KeptEdit[], { id }: Message): readonly KeptEdit[] =>
  edits.filter(({ message }) => message.id !== id);

/** Replaces what was kept for the same message. */
export const keepEdit = (groupId: string, edit: KeptEdit): void =>
  changeDraft(groupId, { keptEdits: [...withoutEditOf(getDraft(groupId).keptEdits, edit.message), edit] });

/** Puts earlier content back into the draft, before what has been written since. */
export function giveBack(groupId: string, { files = [], keptEdits = [], ...earlier }: Partial<Draft>): void {
  const since = getDraft(groupId);
  const { text, mentions } = joinTexts({ ...NO_TEXT, ...earlier }, since);
  const olderEdits = since.keptEdits.reduce((edits, { message }) => withoutEditOf(edits, message), keptEdits);
  changeDraft(groupId, {
    text,
    mentions,
    files: [...files, ...since.files],
    quote: since.quote ?? earlier.quote,
    scheduleAt: since.scheduleAt ?? earlier.scheduleAt,
    usedTime: since.usedTime ?? earlier.usedTime,
    edit: since.edit ?? earlier.edit,
    keptEdits: [...olderEdits, ...since.keptEdits],
  });
}

export const clearDrafts = (): void => useDrafts.setState({}, true);
storeClearing.subscribe(clearDrafts);
