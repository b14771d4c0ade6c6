import type { GroupPatch } from "@/database/records/Group";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.OVERVIEW_OPEN_CHAT_MODAL]: { group: GroupPatch };
  }
}

/** Takes the community as the service shows it to strangers: a popular one, or a public detail. */
export const openOverview = (group: GroupPatch): void =>
  modalManager.open(ModalName.OVERVIEW_OPEN_CHAT_MODAL, { group });
