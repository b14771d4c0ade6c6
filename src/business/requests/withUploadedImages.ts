import type { MessageFile } from "@/database/records/MessageContent";
import { format } from "@/foundation/format";
import { translator } from "@/locales/translator";
import { getFileName, handleUpdateMediaFile } from "@/media";
import { ApiError } from "@/services/http/ApiError";

/**
 * Uploads the new pictures and returns a copy of the request with all chosen ones as `images` and the first as
 * `avatar`. Fails if all uploads failed, because an empty list would make the service delete the existing pictures.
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
