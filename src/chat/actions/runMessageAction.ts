/*
 * Carries out the action that was chosen in a message's menu. One switch sends each action to its
 * place: an event for the chat's input, a modal, the clipboard, the planner or a messaging
 * request. Recall and a new send time first go through a dialog and act in its callback. The
 * function returns at once and gives no result, so callers cannot wait for an action to finish.
 */
import { chooseSendTime, refusePastTime } from "@/chat/input/sendTime";
import type { Message } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";
import { getPhotoUrl } from "@/formats/mediaAddresses";
import { assertNever } from "@/foundation/assertNever";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { copyToClipboard, reportFailedCopy } from "@/kit/feedback/clipboard";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { translator } from "@/locales/translator";
import {
  createBookMark,
  deleteBookMark,
  editMessage,
  findBookmarkId,
  recallMessage,
  sendScheduleNow,
} from "@/messaging";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { openAddToPlannerSheet } from "./addToPlannerPort";
import { MessageAction, type OfferedAction } from "./MessageAction";

const { t } = translator;

/**
 * Nothing is recalled until the user confirms; the message is kept by the callback until then.
 */
function confirmRecall(message: Message): void {
  askToConfirm({
    title: t("title_chat_delete_memo_message_confirm"),
    message: t("title_chat_delete_memo_message_confirm_desc"),
    cancelLabel: "btn_chat_leave_folder_confirm_cancel",
    confirmLabel: "title_app_confirm",
    onConfirm: () => void recallMessage(message),
  });
}

/**
 * The picker starts from the present send time. A refused time ends here, before any request.
 */
function changeSendTime(message: Message): void {
  chooseSendTime(message.schedule_at, (time) => {
    if (refusePastTime(time)) return;
    // The copy keeps the message's other fields and leaves the original unchanged. The content is
    // blanked because only the time is being edited.
    void editMessage({ ...message, content: undefined, schedule_at: time }, alertLostConnection);
  });
}

/**
 * The message should be the latest one, since several actions copy or edit the content that it
 * carries.
 */
export function runMessageAction(action: OfferedAction, groupId: string, message: Message): void {
  switch (action) {
    case MessageAction.REPLY:
      eventBus.emit(AppEvent.REPLY_MESSAGE, { groupId, message });
      break;
    case MessageAction.EDIT:
      // An EXTEND_MESSAGE is edited in its own modal, while other types are edited by whoever
      // listens for the event.
      if (message.type === MessageType.EXTEND_MESSAGE)
        modalManager.open(ModalName.CREATE_EXTEND_MESSAGE_MODAL, { groupId, message, isEdit: true });
      else eventBus.emit(AppEvent.EDIT_MESSAGE, { groupId, message });
      break;
    case MessageAction.COPY:
      void copyToClipboard(message.content.message ?? "");
      break;
    case MessageAction.COPY_IMAGE:
      // Takes the first file, the same one that getMessageActions tested to offer this action.
      window.desktopBridge.copyImageFromUrl(getPhotoUrl(message.content.files?.[0]?.url)).catch(reportFailedCopy);
      break;
    case MessageAction.PLANNER: {
      // The text is called "message" in the content but "content" in the planner's prefill, hence
      // the renaming.
      const { message: content, title, files } = message.content;
      openAddToPlannerSheet({ groupId, content, title, files });
      break;
    }
    case MessageAction.CREATE_ANNOUNCEMENT:
      modalManager.open(ModalName.CREATE_EVENT_MODAL, { groupId, content: message.content.message });
      break;
    case MessageAction.SEND_NOW:
      void sendScheduleNow(groupId, message.message_id);
      break;
    case MessageAction.TIME_EDIT:
      changeSendTime(message);
      break;
    case MessageAction.BOOKMARK:
      void createBookMark({ group_id: groupId, message_id: message.message_id });
      break;
    case MessageAction.UNBOOKMARK: {
      // Deleting needs the bookmark's own id and not the message's. It is looked up at the time of
      // the press, and if the bookmark is gone by then, nothing is sent.
      const bookmarkId = findBookmarkId(message);
      if (bookmarkId) void deleteBookMark({ book_mark_id: bookmarkId, group_id: groupId });
      break;
    }
    case MessageAction.SHARE:
      modalManager.open(ModalName.SHARE_MESSAGE_SHEET, { groupId, message });
      break;
    case MessageAction.RECALL:
    // Both actions ask the same question and recall the message; they differ only in the menu's
    // label.
    case MessageAction.DELETE:
      confirmRecall(message);
      break;
    case MessageAction.MEMO:
    case MessageAction.HIDE:
    case MessageAction.SHOW:
      showFeatureDevelopingAlert();
      break;
    default:
      // With every case handled, the action has the type never here. A new member of OfferedAction
      // without a case then shows up as a type error.
      assertNever(action);
  }
}
