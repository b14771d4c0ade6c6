import type { GroupFolder } from "@/database/records/GroupFolder";
import type { GroupMember } from "@/database/records/GroupMember";
import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { copyToClipboard } from "@/kit/feedback/clipboard";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { translator } from "@/locales/translator";
import { deleteFolder, leaveGroupFolder, showAllChats } from "@/messaging";

const { t } = translator;

export const copyFolderLink = ({ share_link: link = "" }: GroupFolder): Promise<boolean> => copyToClipboard(link, link);

/** If the folder is gone, the chat list shows the default tab. */
async function finish(ending: Promise<boolean>): Promise<boolean> {
  const isGone = await ending;
  if (isGone) showAllChats();
  return isGone;
}

function leave(folderId: string, successors: readonly GroupMember[] | undefined): void {
  if (!successors) void finish(leaveGroupFolder(folderId));
  else if (successors.length === 0) void finish(deleteFolder(folderId));
  else {
    modalManager.open(ModalName.PASS_ADMIN_MODAL, {
      data: successors,
      onApply: (accountId, onFailure) => finish(leaveGroupFolder(folderId, accountId, onFailure)),
    });
  }
}

/** Pass `successors` for the owner, who chooses one of them. If there is nobody, the folder is deleted. */
export function askToLeaveFolder(folderId: string, successors?: readonly GroupMember[]): void {
  askToConfirm({
    title: t("title_chat_leave_folder_confirm"),
    message: t("title_chat_leave_folder_des"),
    cancelLabel: "btn_chat_leave_folder_confirm_cancel",
    confirmLabel: "btn_chat_leave_folder_confirm_ok",
    onConfirm: () => leave(folderId, successors),
  });
}
