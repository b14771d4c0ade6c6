import type { Message } from "@/database/records/Message";
import { MessageState } from "@/database/records/MessageState";
import { getChatRepository } from "@/database/repositories/ChatRepository";
import { showErrorToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { attempt } from "@/messaging/attempt";
import { getFileContent } from "@/messaging/files/PickedFile";
import { fetchGroupMessages } from "@/messaging/sync/fetchGroupMessages";
import { outbox } from "./outbox";
import { submitMessage } from "./submitMessage";

async function submitIfStillFailed(id: string): Promise<void> {
  const row = await getChatRepository().getMessageById(id);
  if (row?.state !== MessageState.STATE_FAILED || outbox.has(id)) return;
  const { group_id, creator_id, type } = row;
  if (!group_id || !creator_id || !type) return;
  if (row.content.files?.some((file) => !file.url && !getFileContent(file))) {
    showErrorToast(translator.t("error_upload_file_gone"));
    return;
  }
  await submitMessage({ ...row, group_id, creator_id, type, state: MessageState.STATE_SENDING });
}

/**
 * Sends a failed message again. Perhaps only its answer was lost, and the service would take it twice: so nothing is
 * posted until a fetch has shown that the service does not have it.
 */
export async function resendMessage({ id, group_id }: Message): Promise<void> {
  if (await fetchGroupMessages(group_id)) await attempt("resendMessage", () => submitIfStillFailed(id));
  else showErrorToast(translator.t("error_app_network_error"));
}
