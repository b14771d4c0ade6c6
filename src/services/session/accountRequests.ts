/** Changes to the signed-in user's account. Their result is reported by callbacks only. */
import { appStore } from "@/foundation/state/appStore";
import { goToLogin } from "@/kit/navigation/navigation";
import { AuthService } from "@/services/api/AuthService";
import { defineRequest, sendingRequest } from "@/services/requests/defineRequest";
import { LOGOUT, type LogoutOptions } from "./actions";

/**
 * `sendingRequest` calls the operation without its object, so a method passed like this must not
 * depend on `this`.
 */
export const ValidatePassword = sendingRequest("ValidatePassword", AuthService.validatePassword);

export const ChangePhoneNumber = sendingRequest("ChangePhoneNumber", AuthService.changePhoneNumber);

export const ChangePhoneNumberValidate = sendingRequest(
  "ChangePhoneNumberValidate",
  AuthService.changePhoneNumberValidate,
);

export const CheckCanDeleteAccount = defineRequest("CheckCanDeleteAccount", () => AuthService.checkCanDeleteAccount());

export const DeleteAccountReason = sendingRequest("DeleteAccountReason", AuthService.deleteAccountReason);

/**
 * If the service refuses, the error skips the navigation and the sign-out and reaches the caller's
 * `onFailure`, so the user stays signed in. `onSuccess` runs only after `LOGOUT` has been
 * dispatched, so it must not count on the session still being there.
 */
export const DeleteAccount = defineRequest(
  "DeleteAccount",
  async ({ request, ignoreNavigateLogin }: Pick<LogoutOptions, "ignoreNavigateLogin"> & { request: object }) => {
    const answer = await AuthService.deleteAccount(request);
    goToLogin();
    appStore.dispatch(LOGOUT({ ignoreNavigateLogin }));
    return answer;
  },
);
