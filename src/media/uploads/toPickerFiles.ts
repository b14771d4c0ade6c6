import type { MessageFile } from "@/database/records/MessageContent";
import { getFileName } from "@/media/getFileName";

/** Stored files in the form in which an editor lists them beside newly picked ones. */
export const toPickerFiles = <Stored extends MessageFile>(files: readonly Stored[] | null | undefined) =>
  (files ?? []).map((file) => ({ ...file, type: file.file_type, uri: file.url, name: getFileName(file) }));
