import type { MessageFile } from "@/database/records/MessageContent";
import { getSessionNumber } from "@/database/session/sessionNumber";
import type { UploadSource } from "@/foundation/constants/UploadSource";
import { showErrorToast } from "@/kit/feedback/toasts";
import { assertSameSession } from "@/services/http/sendRequest";
import { uploadMediaList } from "./uploadMediaList";

interface MediaUpdate {
  media: readonly MessageFile[] | undefined;
  request: object;
  mediasKey?: string;
  hasUpdateAvatar?: boolean;
  fileSource?: UploadSource;
}

/**
 * Uploads the new files of a form and writes all its files into the request. If some uploads fail, the request is made
 * without them, and the user is told which ones are missing. Rejects only when the session has ended meanwhile.
 */
export async function handleUpdateMediaFile({
  media,
  request,
  mediasKey = "images",
  hasUpdateAvatar,
  fileSource,
}: MediaUpdate): Promise<void> {
  const session = getSessionNumber();
  const { files: listed, failure } = await uploadMediaList(media, fileSource);
  assertSameSession(session);
  if (failure) showErrorToast(failure);
  // For stored files, the request's own records are used, because the form's entries have additional fields.
  const requested: readonly MessageFile[] = Reflect.get(request, mediasKey) ?? [];
  const files = listed.flatMap((file) =>
    file.id && media?.includes(file) ? (requested.find(({ id }) => id === file.id) ?? []) : file,
  );
  Object.assign(request, { [mediasKey]: files }, hasUpdateAvatar && { avatar: files[0]?.url });
}
