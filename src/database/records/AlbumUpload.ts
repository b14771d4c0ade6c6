import { date, flag, list, text } from "@/database/schema/columns";
import { defineModel, type RowOf } from "@/database/schema/Model";
import { TableName } from "@/database/schema/TableName";
import type { MessageFile } from "./MessageContent";
import type { MessageState } from "./MessageState";

const columns = {
  groupId: text(),
  albumId: text(),
  /** The album's. */
  name: text(),
  /** In the order chosen. One without a `url` is still to be uploaded. */
  files: list<MessageFile>(),
  /** Sending, or failed, which a paused job is too. */
  state: text<MessageState>(),
  created_at: date,
  /** The row id of the placeholder, the message that stands for the job in the chat. Empty until the job is stored. */
  messageId: text(),
  /** The service has been asked to add the files, and may have done so whatever became of its answer. */
  isAddRequested: flag,
};

/** A job that adds files to an album. It is kept until all of them are there, also over a restart. */
export interface AlbumUpload extends RowOf<typeof columns> {}

export const AlbumUploadModel = defineModel<AlbumUpload>(TableName.album_uploads, columns);
