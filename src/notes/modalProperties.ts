/** What this room's dialogs are opened with. The rooms below open them by name. */
import type { Message } from "@/database/records/Message";
import type { ModalName } from "@/kit/modals/ModalName";

export interface NoteEditorProperties {
  /** The chat that holds the edited note, or that gets the new one unless there are `groupIds`. */
  groupId?: string;
  /** Each of these chats gets a note of its own. */
  groupIds?: readonly string[];
  /** The note that is edited, or the message that a new one starts from. */
  message?: Message;
  isEdit?: boolean;
  /** A new note starts with the title, the text and the files of `message`. */
  isEditBeforeSend?: boolean;
  /** What any other new note starts with. */
  messageText?: string;
  /** Takes the place of the message's text. */
  link?: string;
  /** Called once everything is stored, after the dialog has closed. */
  callback?(): void;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.CREATE_EXTEND_MESSAGE_MODAL]: NoteEditorProperties;
    [ModalName.EXTEND_MESSAGE_DETAIL_MODAL]: { groupId: string; messageExtendId: number };
    /** Without a group it makes a new memo folder. */
    [ModalName.CREATE_MEMO_MODAL]: { groupId?: string };
  }
}
