import type { MessageFile } from "@/database/records/MessageContent";
import { getFileName } from "@/media/getFileName";

/** Converts stored files, so that an editor can list them together with newly picked ones. */
export const toPickerFiles = <Stored extends MessageFile>(files: readonly Stored[] | null | undefined) =>
  (files ?? []).map((file) => ({ ...file, type: file.file_type, uri: file.url, name: getFileName(file) }));
