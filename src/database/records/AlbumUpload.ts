import { date, flag, list, text } from "@/database/schema/columns";
import { defineModel, type RowOf } from "@/database/schema/Model";
import { TableName } from "@/database/schema/TableName";
import type { MessageFile } from "./MessageContent";
import type { MessageState } from "./MessageState";

const columns = {
  groupId: text(),
  albumId: text(),
  /** The album's name. */
  name: text(),
  /** In the order in which they were chosen. A file without a `url` still has to be uploaded. */
  files: list<MessageFile>(),
  /** Sending or failed. A paused job counts as failed. */
  state: text<MessageState>(),
  created_at: date,
  /** The row id of the placeholder, a message that shows the job in the chat. Empty until the job is stored. */
  messageId: text(),
  /** The service was asked to add the files, and may have done so even if there was no answer. */
  isAddRequested: flag,
};

/** A job that adds files to an album. It is kept, also after a restart, until the album has all of them. */
export interface AlbumUpload extends RowOf<typeof columns> {}

export const AlbumUploadModel = defineModel<AlbumUpload>(TableName.album_uploads, columns);
