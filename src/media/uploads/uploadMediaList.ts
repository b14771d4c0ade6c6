import type { MessageFile } from "@/database/records/MessageContent";
import { UploadSource } from "@/foundation/constants/UploadSource";
import { format } from "@/foundation/format";
import { translator } from "@/locales/translator";
import { getErrorMessage } from "@/services/http/ApiError";
import { isRefusal } from "@/services/http/failureKinds";
import { chatFileUploader } from "./chatFileUploader";
import { nameFailedFiles } from "./nameFiles";

interface UploadedList {
  /** The files that were stored before and those that were uploaded, in the given order. */
  files: MessageFile[];
  /** A message for the user that names the other files, and why the service has refused them. */
  failure?: string;
  /** The service's error, if it has refused a file. */
  refusal?: unknown;
}

/** Uploads the new files of a list in parallel, each in its own request. Never rejects. */
export async function uploadMediaList(
  media: readonly MessageFile[] = [],
  source = UploadSource.DEFAULT,
  signal?: AbortSignal,
): Promise<UploadedList> {
  const refusals = new Map<MessageFile, unknown>();
  const upload = (file: MessageFile) =>
    chatFileUploader.handleUploadFileChat(
      file,
      source,
      signal,
      (error) => isRefusal(error) && refusals.set(file, error),
    );

  const answers = await Promise.all(media.map(upload));
  const files = answers.filter((file) => file !== undefined);
  const missing = media.filter((_, index) => !answers[index]);
  if (missing.length === 0) return { files };
  const reasons = new Map(missing.map((file) => [file, getErrorMessage(refusals.get(file))]));
  const failure = format(translator.t("error_upload_files"), nameFailedFiles(reasons));
  return { files, failure, refusal: [...refusals.values()][0] };
}
