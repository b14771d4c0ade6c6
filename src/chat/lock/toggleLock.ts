import { PinCodeScreenType } from "@/foundation/constants/PinCodeScreenType";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { updateLockGroup } from "@/messaging";
import { withPinCode } from "@/services/session/withPinCode";

/** Locks a memo folder at once if there is a PIN to unlock it with, or asks for the PIN and unlocks it. */
export function toggleLock(groupId: string, isLocked: boolean): void {
  if (!isLocked) {
    withPinCode("title_chat_lock_needs_pin", () => updateLockGroup({ group_id: groupId, is_lock: true }));
    return;
  }
  modalManager.open(ModalName.CLIENT_PINCODE_SETUP_MODAL, {
    screenType: PinCodeScreenType.TYPE_VALIDATE,
    callback: (pin_code) => updateLockGroup({ group_id: groupId, is_lock: false, pin_code }),
  });
}
