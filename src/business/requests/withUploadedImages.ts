import type { MessageFile } from "@/database/records/MessageContent";
import { format } from "@/foundation/format";
import { translator } from "@/locales/translator";
import { getFileName, handleUpdateMediaFile } from "@/media";
import { ApiError } from "@/services/http/ApiError";

/**
 * A copy of the request whose `images` are the chosen pictures, the new ones uploaded, and whose `avatar` is the first.
 * When none of them is left it fails: an empty list would tell the service to delete the pictures that it has.
 */
export async function withUploadedImages<Request extends { images?: MessageFile[] }>(
  request: Request,
  chosen: readonly MessageFile[] | undefined,
): Promise<Request> {
  if (!chosen?.length) return { ...request, images: [] };
  const copy = { ...request };
  await handleUpdateMediaFile({ media: chosen, request: copy, hasUpdateAvatar: true });
  if (copy.images?.length) return copy;
  throw new ApiError(format(translator.t("error_upload_files"), chosen.map(getFileName).join(", ")));
}
