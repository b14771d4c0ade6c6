/** All functions expect digests, never digits. They reject with an error whose message can be shown to the user. */
import { updateHasPinCode } from "@/database/repositories/people";
import { appStore } from "@/foundation/state/appStore";
import { getUid } from "@/foundation/storage/session";
import { showSuccessToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { profileAnswers } from "@/people/profile/profileAnswers";
import { updateHasSetPinCodeSuccess } from "@/people/profile/profileSlice";
import { syncUserProfile } from "@/people/profile/syncUserProfile";
import { AuthService } from "@/services/api/AuthService";
import { isPassingFailure, isRefusal } from "@/services/http/failureKinds";

const { t } = translator;

/** The PIN of a request without an answer, which may be set all the same. */
let unconfirmed: string | undefined;

/**
 * Asks whether the PIN applies if the answer was lost, also when the next try is refused: by then the former PIN is
 * wrong. Not after other refusals, since the service may count wrong PINs.
 */
async function store(pincode: string, send: () => Promise<void>): Promise<void> {
  try {
    await send();
  } catch (error) {
    if (isPassingFailure(error)) unconfirmed = pincode;
    if (unconfirmed !== pincode || !(await AuthService.pinCodeValidate({ pincode }).catch(() => false))) throw error;
  }
  unconfirmed = undefined;
}

export async function pinCodeSetUp(pincode: string): Promise<void> {
  try {
    await store(pincode, () => AuthService.pinCodeSetup({ pincode }));
  } catch (error) {
    // Another device may have set one up. The fresh profile says so, and then a change is offered instead.
    if (isRefusal(error)) void syncUserProfile();
    throw error;
  }
  profileAnswers.noteChange(getUid());
  appStore.dispatch(updateHasSetPinCodeSuccess(true));
  await updateHasPinCode();
  showSuccessToast(t("msg_client_pin_code_setup_success"));
}

export async function pinCodeChange(old_pincode: string, new_pincode: string): Promise<void> {
  await store(new_pincode, () => AuthService.pinCodeChange({ old_pincode, new_pincode }));
  showSuccessToast(t("msg_client_pin_code_change_success"));
}

export async function pinCodeValidate(pincode: string): Promise<void> {
  if (!(await AuthService.pinCodeValidate({ pincode }))) throw new Error(t("error_client_pin_code_wrong"));
}
