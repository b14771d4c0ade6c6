/*
 * Copies a folder's link and leads the user out of a folder. Leaving starts with a confirmation,
 * and the list of successors then decides between leaving at once, deleting the folder and first
 * choosing a new owner.
 */
import type { GroupFolder } from "@/database/records/GroupFolder";
import type { GroupMember } from "@/database/records/GroupMember";
import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { copyToClipboard } from "@/kit/feedback/clipboard";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { translator } from "@/locales/translator";
import { deleteFolder, leaveGroupFolder } from "@/messaging";

const { t } = translator;

export const copyFolderLink = ({ share_link: link = "" }: GroupFolder): Promise<boolean> => copyToClipboard(link, link);

function leave(folderId: string, successors: readonly GroupMember[] | undefined): void {
  // A missing list and an empty one mean different things: `undefined` is a member who just
  // leaves, `[]` is an owner with nobody to follow, whose folder is deleted.
  if (!successors) void leaveGroupFolder(folderId);
  else if (successors.length === 0) void deleteFolder(folderId);
  else {
    // Opening the dialog changes nothing yet. The folder is left in `onApply`, with the account
    // chosen there.
    modalManager.open(ModalName.PASS_ADMIN_MODAL, {
      folderId,
      data: successors,
      onApply: (accountId, onFailure) => leaveGroupFolder(folderId, accountId, onFailure),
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
