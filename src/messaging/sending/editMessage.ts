import type { MessagePatch } from "@/database/records/Message";
import { UploadSource } from "@/foundation/constants/UploadSource";
import { releasePickedFiles } from "@/media";
import { underOverlay } from "@/services/requests/underOverlay";
import { sendEdit } from "./sendEdit";
import { needsFileUpload, withUploadedFiles } from "./withUploadedFiles";

/** `message` is the stored one with its changes. Shows a failure, and returns whether the service took the change. */
export async function editMessage(message: MessagePatch, onFailure?: (reason: string) => void): Promise<boolean> {
  const { group_id, message_id } = message;
  if (!group_id || !message_id) return false;

  const work = async () => {
    const uploaded = needsFileUpload(message) ? await withUploadedFiles(message, UploadSource.DEFAULT) : message;
    await sendEdit({ ...uploaded, group_id, message_id });
    releasePickedFiles(message.content?.files);
  };
  return underOverlay("editMessage", work, onFailure);
}
