/*
 * Describes what the chat contributes to the app: a task for after registration, a screen and its
 * modals. Views are named by export and imported inside functions, so their modules are not loaded
 * along with this one.
 */
import { getGroupsWithUnansweredEdits } from "@/database/repositories/drafts";
import { attempt } from "@/foundation/attempt";
import { ModalName } from "@/kit/modals/ModalName";
import { RouteName } from "@/kit/navigation/RouteName";
import { onDemand } from "@/kit/onDemand";
import type { Feature } from "@/services/Feature";

/** For edits that were sent before the app ended. Those that are being sent now are left alone. */
async function settleUnansweredEdits(): Promise<void> {
  const groupIds = await getGroupsWithUnansweredEdits();
  if (groupIds.length === 0) return;
  // Loaded only after the check, so a start without unanswered edits does not fetch the editing
  // code.
  const { settleEdits } = await import("./input/saveEdit");
  // The groups are settled side by side. map also hands over the index and the array, which
  // matters if settleEdits ever gets a second parameter.
  await Promise.all(groupIds.map(settleEdits));
}

export const chat: Feature = {
  afterRegister: () => attempt("settleUnansweredEdits", settleUnansweredEdits),
  screens: { [RouteName.CHAT]: onDemand(() => import("./conversation/ChatRoute"), "ChatRoute") },
  modals: {
    [ModalName.EDIT_BOOK_MARK_NAME]: onDemand(
      () => import("./bookmarks/EditBookMarkNameModal"),
      "EditBookMarkNameModal",
    ),
    [ModalName.SEND_FILE_MESSAGE_MODAL]: onDemand(
      () => import("./attachments/SendFileMessageModal"),
      "SendFileMessageModal",
    ),
    [ModalName.SHARE_MESSAGE_SHEET]: onDemand(() => import("./share/ShareMessageSheet"), "ShareMessageSheet"),
    [ModalName.SHARE_CHANNEL_SHEET]: onDemand(
      () => import("./share/ShareChannelBottomSheet"),
      "ShareChannelBottomSheet",
    ),
    [ModalName.REPORT]: onDemand(() => import("./report/ReportModal"), "ReportModal"),
    [ModalName.REACTION_DETAIL]: onDemand(
      () => import("./reactions/ReactionDetailBottomSheet"),
      "ReactionDetailBottomSheet",
    ),
  },
};
