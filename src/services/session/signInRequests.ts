/** All kinds of sign-in besides the password login. Their handlers are added when this module is loaded. */
import { createAction } from "@reduxjs/toolkit";
import { hashPassword } from "@/formats/digest";
import { getClientDeviceId } from "@/foundation/clientIdentity";
import { appStore } from "@/foundation/state/appStore";
import { initAuth, loginSuccess } from "@/foundation/state/authSlice";
import { setReferralCode } from "@/foundation/storage/profile";
import { getUid, hasToken, setTempToken } from "@/foundation/storage/session";
import { AuthService, type RegisterRequest, type Registration } from "@/services/api/AuthService";
import type { LoginResponse } from "@/services/api/auth/signInOperations";
import { defineRequest } from "@/services/requests/defineRequest";
import type { RequestCallback } from "@/services/requests/RequestCallback";
import { watchAction } from "@/services/requests/watchRequest";
import { LOGOUT } from "./actions";
import { clearSession } from "./clearSession";
import { finishSignIn, openSession } from "./finishSignIn";
import { whenLogoutHasEnded } from "./logout";
import { describeDevice, type FormOptions, submitForm } from "./signInHandlers";

interface FormVariation extends FormOptions {
  /** Whether success signs the user in. The form's screen is closed then, so no success is reported to it. */
  endsSignedIn?: boolean;
}

/** A request whose progress and failure are stored in the `auth` slice. */
function defineForm<Fields extends object, Answer>(
  type: string,
  work: (fields: Fields) => Promise<Answer>,
  { endsSignedIn, ...options }: FormVariation = {},
) {
  type Payload = Fields & { callback?: Omit<RequestCallback<Answer>, "onStart"> };
  const action = createAction(type, (payload: Payload) => ({ payload }));
  watchAction<Payload>(action, (payload) => {
    const reports: RequestCallback<Answer> = {
      onSuccess: (answer) => endsSignedIn || payload.callback?.onSuccess?.(answer),
      onFailure: (error) => payload.callback?.onFailure?.(error),
    };
    return submitForm(type, reports, () => work(payload), options);
  });
  return action;
}

/** Registration and recovery send phone numbers without the "+", unlike the login. */
const toAccount = (phone = "") => phone.replace(/^\+/, "");

export const CHECK_AUTH = createAction("CHECK_AUTH");
watchAction(CHECK_AUTH, () => void appStore.dispatch(initAuth({ loggedIn: hasToken(), uid: getUid() })));

export const LOGIN_ZENTU = defineForm(
  "LOGIN_ZENTU",
  async ({ token }: { token: string }) => finishSignIn(await AuthService.loginZentu({ token, ...describeDevice() })),
  { endsSignedIn: true },
);

export const REGISTER = defineForm("REGISTER", ({ account, refer_code, refer_user_id }: RegisterRequest) =>
  AuthService.register({ account: toAccount(account), refer_code, refer_user_id }),
);

export const REGISTER_VALIDATE = defineForm(
  "REGISTER_VALIDATE",
  async ({ request }: { request: Registration }) => {
    const account = toAccount(request.account);
    await finishSignIn(await AuthService.registerValidate({ ...request, account, ...describeDevice() }));
    // Stored only now, because beginning the session clears the storage.
    if (request.refer_code) setReferralCode(request.refer_code);
  },
  { endsSignedIn: true, showsFailureItself: true },
);

export const FORGOT_PASSWORD = defineForm(
  "FORGOT_PASSWORD",
  ({ phone, name, birthday }: { phone: string; name: string; birthday?: string }) =>
    AuthService.forgotPassword({ account: toAccount(phone), device_id: getClientDeviceId(), name, birthday }),
);

/** `token` is the code that was sent to the user. */
export const FORGOT_PASSWORD_VALIDATE = defineForm(
  "FORGOT_PASSWORD_VALIDATE",
  async ({ phone, token }: { phone: string; token: string }) => {
    const answer = await AuthService.forgotPasswordValidate({ account: toAccount(phone), token, ...describeDevice() });
    setTempToken(answer.token);
    return answer;
  },
);

/** `password` is the typed one. `data` is the answer to the check of the recovery code, which becomes the session. */
export const SETUP_PASSWORD = defineForm(
  "SETUP_PASSWORD",
  async ({ password, data }: { password: string; data: LoginResponse }) => {
    await AuthService.setupPassword({ password: hashPassword(password, data.salt ?? "") });
    await finishSignIn(data);
  },
  { endsSignedIn: true },
);

/** The caller has to hash both passwords. */
export const CHANGE_PASSWORD = defineForm(
  "CHANGE_PASSWORD",
  ({ password, newPassword }: { password: string; newPassword: string }) =>
    AuthService.changePassword({ password, new_password: newPassword }),
);

/** Replaces the present session when the service has accepted the request. It does not navigate. */
export const LoginAnonymous = defineRequest("LoginAnonymous", async ({ request }: { request: object }) => {
  await whenLogoutHasEnded();
  const response = await AuthService.loginAnonymous(request);
  await clearSession();
  appStore.dispatch(LOGOUT({ isCleared: true }));
  await openSession(response, { isAnonymous: true });
  appStore.dispatch(loginSuccess({ uid: response.uid, isAnonymous: true }));
  return response;
});

// Reserved for a sign-in by one-time code. There are no handlers yet.
export const LOGIN_OTP = createAction<object>("LOGIN_OTP");
export const LOGIN_VALIDATE = createAction<object>("LOGIN_VALIDATE");
export const LOGIN_OTP_VALIDATE = createAction<object>("LOGIN_OTP_VALIDATE");
