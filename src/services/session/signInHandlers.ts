/** Handlers for the sign-in forms. They report progress and failures through the `auth` slice. */
import { getClientDeviceId, getDeviceName } from "@/foundation/clientIdentity";
import { appStore, readState } from "@/foundation/state/appStore";
import { loginFailure, selectLoadingLogin, toggleLoading } from "@/foundation/state/authSlice";
import { showFailure, withdrawFailure } from "@/kit/feedback/toasts";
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
  /** The form shows the failure itself, so it is only passed to the callback. */
  showsFailureItself?: boolean;
  /** A toast shows the failure, too. */
  hasToast?: boolean;
}

/** One form at a time: a second press while the first is under way is ignored. */
export async function submitForm<Answer>(
  tag: string,
  callback: RequestCallback<Answer> | undefined,
  work: () => Promise<Answer>,
  { showsFailureItself, hasToast }: FormOptions = {},
): Promise<void> {
  if (readState(selectLoadingLogin)) return;
  withdrawFailure(tag);
  appStore.dispatch(toggleLoading(true));
  await runRequest(tag, callback, async () => {
    try {
      await whenLogoutHasEnded();
      const answer = await work();
      appStore.dispatch(toggleLoading(false));
      return answer;
    } catch (error) {
      // The toast comes first: a form that shows the same failure then leaves it to the toast to alert screen readers.
      if (hasToast) showFailure(tag, getErrorMessage(error));
      appStore.dispatch(showsFailureItself ? toggleLoading(false) : loginFailure(getErrorMessage(error)));
      throw error;
    }
  });
}

/** A challenge-response proof for this attempt, so that neither the password nor its stored digest is sent. */
async function toLoginProof(password: string, { salt, verify_code }: LoginChallenge): Promise<string> {
  // Loaded on demand, because a start with a session does not need it.
  const { digest, hashPassword } = await import("@/formats/digest");
  return digest(digest(hashPassword(password, salt ?? "")) + verify_code);
}

export function handleLogin({ phone: account, password, callback }: LoginPayload): Promise<void> {
  const outcome: RequestCallback<LoginResponse> = {
    onSuccess: (response) => response.has_pending_login_request && callback?.onSuccess?.(response),
  };
  const work = async () => {
    const challenge = await signInOperations.login({ account, device_id: getClientDeviceId() });
    const proof = await toLoginProof(password, challenge);
    const answer = await signInOperations.loginValidate({ account, ...describeDevice(), password: proof });
    const response = { ...answer, salt: challenge.salt || answer.salt };
    await finishSignIn(response);
    return response;
  };
  return submitForm(LOGIN.type, outcome, work, { hasToast: true });
}
