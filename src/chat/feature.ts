import { ModalName } from "@/kit/modals/ModalName";
import { RouteName } from "@/kit/navigation/RouteName";
import { onDemand } from "@/kit/onDemand";
import type { Feature } from "@/services/Feature";

export const chat: Feature = {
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
