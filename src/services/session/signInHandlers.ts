/** The forms of the sign-in. They report their progress and their failure through the `auth` slice. */
import { getClientDeviceId, getDeviceName } from "@/foundation/clientIdentity";
import { appStore, readState } from "@/foundation/state/appStore";
import { loginFailure, selectLoadingLogin, toggleLoading } from "@/foundation/state/authSlice";
import { showErrorToast } from "@/kit/feedback/toasts";
import {
  type Device,
  type LoginChallenge,
  type LoginResponse,
  signInOperations,
} from "@/services/api/auth/signInOperations";
import { getErrorMessage } from "@/services/http/ApiError";
import type { RequestCallback } from "@/services/requests/RequestCallback";
import { runRequest } from "@/services/requests/watchRequest";
import { LOGIN, type LoginPayload } from "./actions";
import { finishSignIn } from "./finishSignIn";
import { whenLogoutHasEnded } from "./logout";

export const describeDevice = (): Device => ({ device_id: getClientDeviceId(), device_name: getDeviceName() });

export interface FormOptions {
  /** The failure goes to the callback alone. */
  showsFailureItself?: boolean;
}

/** One form at a time: a second press while the first is under way is ignored. */
export async function submitForm<Answer>(
  tag: string,
  callback: RequestCallback<Answer> | undefined,
  work: () => Promise<Answer>,
  { showsFailureItself }: FormOptions = {},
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
      appStore.dispatch(showsFailureItself ? toggleLoading(false) : loginFailure(getErrorMessage(error)));
      throw error;
    }
  });
}

/** Proves the password for this one attempt, so that neither it nor the digest that the service keeps is sent. */
async function toLoginProof(password: string, { salt, verify_code }: LoginChallenge): Promise<string> {
  // A start that is signed in already has no use for this code.
  const { digest, hashPassword } = await import("@/formats/digest");
  return digest(digest(hashPassword(password, salt ?? "")) + verify_code);
}

export function handleLogin({ phone: account, password, callback }: LoginPayload): Promise<void> {
  const outcome: RequestCallback<LoginResponse> = {
    onSuccess: (response) => response.has_pending_login_request && callback?.onSuccess?.(response),
    onFailure: (error) => showErrorToast(error.message),
  };
  return submitForm(LOGIN.type, outcome, async () => {
    const challenge = await signInOperations.login({ account, device_id: getClientDeviceId() });
    const proof = await toLoginProof(password, challenge);
    const answer = await signInOperations.loginValidate({ account, ...describeDevice(), password: proof });
    const response = { ...answer, salt: challenge.salt || answer.salt };
    await finishSignIn(response);
    return response;
  });
}
