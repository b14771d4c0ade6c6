import type { MessageFile } from "@/database/records/MessageContent";
import type { MessageState } from "@/database/records/MessageState";
import type { TimeInput } from "@/database/schema/columns";

/** A job that adds files to an album. It is kept until all of them are there, also over a restart. */
export interface AlbumUpload {
  id: string;
  groupId: string;
  albumId: string;
  name: string;
  files: readonly MessageFile[];
  state: MessageState;
  created_at: TimeInput;
  /** The row id of the message that stands for the job in the chat. */
  messageId?: string;
}
