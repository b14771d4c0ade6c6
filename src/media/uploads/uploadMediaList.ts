import type { MessageFile } from "@/database/records/MessageContent";
import { UploadSource } from "@/foundation/constants/UploadSource";
import { format } from "@/foundation/format";
import { translator } from "@/locales/translator";
import { getFileName } from "@/media/getFileName";
import { chatFileUploader } from "./chatFileUploader";

interface UploadedList {
  /** The files that were stored before and those that were uploaded, in the given order. */
  files: MessageFile[];
  /** A message for the user that names the other files. */
  failure?: string;
}

/** Uploads the new files of a list in parallel, each in its own request. Never rejects. */
export async function uploadMediaList(
  media: readonly MessageFile[] = [],
  source = UploadSource.DEFAULT,
  signal?: AbortSignal,
): Promise<UploadedList> {
  const answers = await Promise.all(media.map((file) => chatFileUploader.handleUploadFileChat(file, source, signal)));
  const files = answers.filter((file) => file !== undefined);
  const missing = media.filter((_, index) => !answers[index]).map(getFileName);
  if (missing.length === 0) return { files };
  return { files, failure: format(translator.t("error_upload_files"), missing.join(", ")) };
}
