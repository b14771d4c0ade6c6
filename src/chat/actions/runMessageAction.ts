import { chooseSendTime, refusePastTime } from "@/chat/input/sendTime";
import type { Message } from "@/database/records/Message";
import { getPhotoUrl } from "@/formats/mediaAddresses";
import { assertNever } from "@/foundation/assertNever";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { format } from "@/foundation/format";
import { logFailure } from "@/foundation/logFailure";
import { AlertButtonStyle } from "@/kit/dialogs/AlertButtonStyle";
import { showAlert, showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { showErrorToast, showSuccessToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { editMessage, recallMessage, sendScheduleNow } from "@/messaging";
import { MessageAction } from "./MessageAction";

const { t } = translator;

/** People would otherwise paste what they copied before. */
function reportFailedCopy(error: unknown): void {
  logFailure("copyMessage", error);
  showErrorToast(format(t("error_app_copy_to_clipboard"), "").trim());
}

function copyText({ content }: Message): void {
  navigator.clipboard
    .writeText(content.message ?? "")
    .then(() => showSuccessToast(t("msg_app_copy_to_clipboard")), reportFailedCopy);
}

function confirmRecall(message: Message): void {
  showAlert({
    title: t("title_chat_delete_memo_message_confirm"),
    message: t("title_chat_delete_memo_message_confirm_desc"),
    buttons: [
      { text: t("btn_chat_leave_folder_confirm_cancel"), style: AlertButtonStyle.CANCEL },
      { text: t("title_app_confirm"), style: AlertButtonStyle.DEFAULT, onPress: () => void recallMessage(message) },
    ],
  });
}

function changeSendTime(message: Message): void {
  chooseSendTime(message.schedule_at, (time) => {
    if (!refusePastTime(time)) void editMessage({ ...message, schedule_at: time });
  });
}

export function runMessageAction(action: MessageAction, groupId: string, message: Message): void {
  switch (action) {
    case MessageAction.REPLY:
      eventBus.emit(AppEvent.REPLY_MESSAGE, { groupId, message });
      break;
    case MessageAction.EDIT:
      eventBus.emit(AppEvent.EDIT_MESSAGE, { groupId, message });
      break;
    case MessageAction.COPY:
      copyText(message);
      break;
    case MessageAction.COPY_IMAGE:
      window.desktopBridge.copyImageFromUrl(getPhotoUrl(message.content.files?.[0]?.url)).catch(reportFailedCopy);
      break;
    case MessageAction.SEND_NOW:
      void sendScheduleNow(groupId, message.message_id);
      break;
    case MessageAction.TIME_EDIT:
      changeSendTime(message);
      break;
    case MessageAction.RECALL:
      confirmRecall(message);
      break;
    case MessageAction.MEMO:
    case MessageAction.HIDE:
    case MessageAction.SHOW:
      showFeatureDevelopingAlert();
      break;
    default:
      assertNever(action);
  }
}
