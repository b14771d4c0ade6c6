import type { MessagePatch } from "@/database/records/Message";
import { getSessionNumber } from "@/database/session/sessionNumber";
import type { UploadSource } from "@/foundation/constants/UploadSource";
import { uploadMediaList } from "@/media";
import { assertSameSession } from "@/services/http/sendRequest";

export const needsFileUpload = ({ content }: MessagePatch): boolean =>
  content?.files?.some((file) => !file.url) ?? false;

/**
 * Uploads a message's picked files and returns it with the service's records of them. Rejects if any upload fails, and
 * the error's `cause` is then the service's refusal, if there was one.
 */
export async function withUploadedFiles<Outgoing extends MessagePatch>(
  message: Outgoing,
  source: UploadSource,
  signal?: AbortSignal,
): Promise<Outgoing> {
  const session = getSessionNumber();
  const { files, failure, refusal } = await uploadMediaList(message.content?.files, source, signal);
  assertSameSession(session);
  if (failure) throw new Error(failure, { cause: refusal });
  return { ...message, content: { ...message.content, files } };
}
