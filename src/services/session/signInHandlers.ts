/** The forms of the sign-in. They report their progress and their failure through the `auth` slice. */
import { getClientDeviceId, getDeviceName } from "@/foundation/clientIdentity";
import { appStore, readState } from "@/foundation/state/appStore";
import { loginFailure, selectLoadingLogin, toggleLoading } from "@/foundation/state/authSlice";
import { showErrorToast } from "@/kit/feedback/toasts";
import { AuthService, type LoginChallenge, type LoginResponse } from "@/services/api/AuthService";
import { getErrorMessage } from "@/services/http/ApiError";
import type { RequestCallback } from "@/services/requests/RequestCallback";
import { runRequest } from "@/services/requests/watchRequest";
import {
  LOGIN,
  type LoginPayload,
  REGISTER,
  type RegisterPayload,
  SETUP_PASSWORD,
  type SetupPasswordPayload,
} from "./actions";
import { finishSignIn } from "./finishSignIn";
import { whenLogoutHasEnded } from "./logout";

/** A start that is signed in already has no use for this code. */
const loadDigests = () => import("@/formats/digest");

/** One form at a time: a second press while the first is under way is ignored. */
async function submit<Answer>(
  tag: string,
  callback: RequestCallback<Answer> | undefined,
  work: () => Promise<Answer>,
): Promise<void> {
  if (readState(selectLoadingLogin)) return;
  appStore.dispatch(toggleLoading(true));
  await runRequest(tag, callback, async () => {
    try {
      await whenLogoutHasEnded();
      const answer = await work();
      appStore.dispatch(toggleLoading(false));
      return answer;
    } catch (error) {
      appStore.dispatch(loginFailure(getErrorMessage(error)));
      throw error;
    }
  });
}

/** Proves the password for this one attempt, so that neither it nor the digest that the service keeps is sent. */
async function toLoginProof(password: string, { salt, verify_code }: LoginChallenge): Promise<string> {
  const { digest, hashPassword } = await loadDigests();
  return digest(digest(hashPassword(password, salt ?? "")) + verify_code);
}

export function handleLogin({ phone: account, password, callback }: LoginPayload): Promise<void> {
  const outcome: RequestCallback<LoginResponse> = {
    onSuccess: (response) => response.has_pending_login_request && callback?.onSuccess?.(response),
    onFailure: (error) => showErrorToast(error.message),
  };
  return submit(LOGIN.type, outcome, async () => {
    const device_id = getClientDeviceId();
    const challenge = await AuthService.login({ account, device_id });
    const proof = await toLoginProof(password, challenge);
    const answer = await AuthService.loginValidate({
      account,
      device_id,
      device_name: getDeviceName(),
      password: proof,
    });
    const response = { ...answer, salt: challenge.salt || answer.salt };
    await finishSignIn(response);
    return response;
  });
}

export const handleRegister = ({ account, refer_code, refer_user_id, callback }: RegisterPayload): Promise<void> =>
  submit(REGISTER.type, callback, () =>
    AuthService.register({ account: account.replace(/^\+/, ""), refer_code, refer_user_id }),
  );

export const handleSetupPassword = ({ password, data, callback }: SetupPasswordPayload): Promise<void> =>
  submit(SETUP_PASSWORD.type, callback, async () => {
    const { hashPassword } = await loadDigests();
    await AuthService.setupPassword({ password: hashPassword(password, data.salt ?? "") });
    await finishSignIn(data);
  });
