import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.MEMBER_PROFILE_MODAL]: { userId: string };
  }
}

/** Pass the shown id, never `original_id`, which would reveal who is behind an anonymous profile. */
export function openMemberProfile(userId: string | null | undefined): void {
  if (userId) modalManager.open(ModalName.MEMBER_PROFILE_MODAL, { userId });
}
