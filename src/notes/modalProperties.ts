/** The properties of the dialogs in this folder, which lower layers open by name. */
import type { Message } from "@/database/records/Message";
import type { ModalName } from "@/kit/modals/ModalName";

export interface NoteEditorProperties {
  /** The chat with the edited note, or the one that gets the new note unless there are `groupIds`. */
  groupId?: string;
  /** Chats that each get their own copy of the new note. */
  groupIds?: readonly string[];
  /** The note to edit, or the message from which a new one is created. */
  message?: Message;
  isEdit?: boolean;
  /** Whether a new note starts with the title, text and files of `message`. */
  isEditBeforeSend?: boolean;
  /** The text in the chat's message field, which goes into the new note and ends there when the note is stored. */
  messageText?: string;
  /** Replaces the message's text. */
  link?: string;
  /** Called after everything was stored and the dialog was closed. */
  callback?(): void;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.CREATE_EXTEND_MESSAGE_MODAL]: NoteEditorProperties;
    [ModalName.EXTEND_MESSAGE_DETAIL_MODAL]: { groupId: string; messageExtendId: number };
    /** Without a group, a new memo folder is created. */
    [ModalName.CREATE_MEMO_MODAL]: { groupId?: string };
  }
}
