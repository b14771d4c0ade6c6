/*
 * Maps the three dialogs of the notes to their modal names. Each goes through onDemand with a
 * dynamic import, so its module is not imported statically here.
 */
import { ModalName } from "@/kit/modals/ModalName";
import { onDemand } from "@/kit/onDemand";
import type { Feature } from "@/services/Feature";

export const notes: Feature = {
  modals: {
    [ModalName.CREATE_EXTEND_MESSAGE_MODAL]: onDemand(
      () => import("./editor/CreateExtendMessageModal"),
      "CreateExtendMessageModal",
    ),
    [ModalName.EXTEND_MESSAGE_DETAIL_MODAL]: onDemand(() => import("./detail/noteDetail"), "MessageExtendDetailModal"),
    [ModalName.CREATE_MEMO_MODAL]: onDemand(() => import("./memo/CreateMemoModal"), "CreateMemoModal"),
  },
};
