import type { MessagePatch } from "@/database/records/Message";
import { getSessionNumber } from "@/database/session/sessionNumber";
import type { UploadSource } from "@/foundation/constants/UploadSource";
import { uploadMediaList } from "@/media";
import { assertSameSession } from "@/services/http/sendRequest";

export const needsFileUpload = ({ content }: MessagePatch): boolean =>
  content?.files?.some((file) => !file.url) ?? false;

/** The message with the service's records in place of its picked files. It rejects unless all of them went up. */
export async function withUploadedFiles<Outgoing extends MessagePatch>(
  message: Outgoing,
  source: UploadSource,
  signal?: AbortSignal,
): Promise<Outgoing> {
  const session = getSessionNumber();
  const { files, failure } = await uploadMediaList(message.content?.files, source, signal);
  assertSameSession(session);
  if (failure) throw new Error(failure);
  return { ...message, content: { ...message.content, files } };
}
