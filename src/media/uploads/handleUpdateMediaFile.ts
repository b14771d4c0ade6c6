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
 * Writes a form's files into its request, the new ones uploaded. The form goes on with those that went up, and the
 * user is told which are missing. It rejects only when the session has ended meanwhile.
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
  // The form's entry of a stored file carries what only the form needs. One that the request lacks is left out.
  const requested: readonly MessageFile[] = Reflect.get(request, mediasKey) ?? [];
  const files = listed.flatMap((file) =>
    file.id && media?.includes(file) ? (requested.find(({ id }) => id === file.id) ?? []) : file,
  );
  Object.assign(request, { [mediasKey]: files }, hasUpdateAvatar && { avatar: files[0]?.url });
}
