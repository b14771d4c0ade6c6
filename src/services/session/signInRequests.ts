/** The ways in beside the password login. Each action is bound as this module loads; see `defineRequest`. */
import { createAction } from "@reduxjs/toolkit";
import { beginSession } from "@/database/session/session";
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
  /** The form's screen is gone by then, so no success is reported to it. */
  endsSignedIn?: boolean;
}

/** A request whose progress and failure stand in the `auth` slice. */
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

/** Registration and recovery name an account without the "+" that the login sends. */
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
    // Only now: the new session has cleared what a former one had stored.
    if (request.refer_code) setReferralCode(request.refer_code);
  },
  { endsSignedIn: true, showsFailureItself: true },
);

export const FORGOT_PASSWORD = defineForm(
  "FORGOT_PASSWORD",
  ({ phone, name, birthday }: { phone: string; name: string; birthday?: string }) =>
    AuthService.forgotPassword({ account: toAccount(phone), device_id: getClientDeviceId(), name, birthday }),
);

/** `token` is the code that the user has received. */
export const FORGOT_PASSWORD_VALIDATE = defineForm(
  "FORGOT_PASSWORD_VALIDATE",
  async ({ phone, token }: { phone: string; token: string }) => {
    const answer = await AuthService.forgotPasswordValidate({ account: toAccount(phone), token, ...describeDevice() });
    setTempToken(answer.token);
    return answer;
  },
);

/** `password` is as typed. `data` is the answer of the recovery's code check, which becomes the session. */
export const SETUP_PASSWORD = defineForm(
  "SETUP_PASSWORD",
  async ({ password, data }: { password: string; data: LoginResponse }) => {
    await AuthService.setupPassword({ password: hashPassword(password, data.salt ?? "") });
    await finishSignIn(data);
  },
  { endsSignedIn: true },
);

/** Both are sent as they are given, so the caller hashes them. */
export const CHANGE_PASSWORD = defineForm(
  "CHANGE_PASSWORD",
  ({ password, newPassword }: { password: string; newPassword: string }) =>
    AuthService.changePassword({ password, new_password: newPassword }),
);

/** Takes the place of whatever session there is, once the service has agreed. It leads to no screen. */
export const LoginAnonymous = defineRequest("LoginAnonymous", async ({ request }: { request: object }) => {
  await whenLogoutHasEnded();
  const response = await AuthService.loginAnonymous(request);
  await clearSession();
  appStore.dispatch(LOGOUT({ isCleared: true }));
  await beginSession(response, { isAnonymous: true });
  openSession();
  appStore.dispatch(loginSuccess({ uid: response.uid, isAnonymous: true }));
  return response;
});

// Reserved for a sign-in by one-time code. Nothing handles them.
export const LOGIN_OTP = createAction<object>("LOGIN_OTP");
export const LOGIN_VALIDATE = createAction<object>("LOGIN_VALIDATE");
export const LOGIN_OTP_VALIDATE = createAction<object>("LOGIN_OTP_VALIDATE");
