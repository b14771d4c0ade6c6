import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.MEMBER_PROFILE_MODAL]: { userId: string };
  }
}

/** Pass the id that is shown, never `original_id`: in an open chat that tells who stands behind a profile. */
export function openMemberProfile(userId: string | null | undefined): void {
  if (userId) modalManager.open(ModalName.MEMBER_PROFILE_MODAL, { userId });
}
