import type { MessageFile } from "@/database/records/MessageContent";
import { UploadSource } from "@/foundation/constants/UploadSource";
import { format } from "@/foundation/format";
import { translator } from "@/locales/translator";
import { getFileName } from "@/media/getFileName";
import { chatFileUploader } from "./chatFileUploader";

interface UploadedList {
  /** In the order given: the files that were stored already, and those that went up. */
  files: MessageFile[];
  /** Names the others, in words for the user. */
  failure?: string;
}

/** Uploads the new files of a list, each alone and all at once. It never rejects. */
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
