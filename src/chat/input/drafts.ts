/** Unsent input, by group. It is kept in memory when the chat is closed, and deleted at sign-out. */
import { create } from "zustand";
import type { Message } from "@/database/records/Message";
import type { PickedFile } from "@/media";
import type { Mention } from "./mentions";

/** The content of the text field and the schedule bar. */
export interface Writing {
  text: string;
  /** Everybody who was chosen from the mention list. Who is really mentioned depends on the text when it is sent. */
  mentioned: readonly Mention[];
  scheduleAt?: Date;
}

export interface Edit extends Writing {
  message: Message;
}

export interface Draft extends Writing {
  quote?: Message;
  files: readonly PickedFile[];
  /** The message being edited. Its text is shown in place of the draft's until the edit ends. */
  edit?: Edit;
}

const EMPTY: Draft = { text: "", mentioned: [], files: [] };

const useDrafts = create<Readonly<Record<string, Draft>>>(() => ({}));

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

/** Puts content that could not be stored back into the draft, before what has been written since. */
export function giveBack(groupId: string, { text = "", mentioned = [], files = [], quote }: Partial<Draft>): void {
  const since = getDraft(groupId);
  changeDraft(groupId, {
    text: [text, since.text].filter(Boolean).join("\n"),
    mentioned: [...mentioned, ...since.mentioned],
    files: [...files, ...since.files],
    quote: since.quote ?? quote,
  });
}

export const clearDrafts = (): void => useDrafts.setState({}, true);
