import type { GroupPatch } from "@/database/records/Group";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.OVERVIEW_OPEN_CHAT_MODAL]: { group: GroupPatch };
  }
}

/** Expects a public record of the community, from the search or from its public detail. */
export const openOverview = (group: GroupPatch): void =>
  modalManager.open(ModalName.OVERVIEW_OPEN_CHAT_MODAL, { group });
