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

export interface Edit extends Writing {
  message: Message;
}

export interface Draft extends Writing {
  quote?: Message;
  /** Picked files are lost when the app ends. */
  files: readonly PickedFile[];
  /** The message being edited. Its text is shown in place of the draft's until the edit ends. */
  edit?: Edit;
  /** An edit that is being saved, or that the user has left for something else. */
  unsavedEdit?: Edit;
}

export const NO_TEXT: MentioningText = { text: "", mentions: [] };

const EMPTY: Draft = { ...NO_TEXT, files: [] };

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

/** Puts earlier content back into the draft, before what has been written since. */
export function giveBack(groupId: string, { files = [], ...earlier }: Partial<Draft>): void {
  const since = getDraft(groupId);
  const { text, mentions } = joinTexts({ ...NO_TEXT, ...earlier }, since);
  changeDraft(groupId, {
    text,
    mentions,
    files: [...files, ...since.files],
    quote: since.quote ?? earlier.quote,
    scheduleAt: since.scheduleAt ?? earlier.scheduleAt,
    edit: since.edit ?? earlier.edit,
  });
}

export const clearDrafts = (): void => useDrafts.setState({}, true);
storeClearing.subscribe(clearDrafts);
