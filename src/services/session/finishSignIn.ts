import { beginSession, type SessionOptions } from "@/database/session/session";
import { platformInfo } from "@/foundation/platformInfo";
import { appStore } from "@/foundation/state/appStore";
import { loginSuccess } from "@/foundation/state/authSlice";
import { storeDeviceId } from "@/foundation/storage/device";
import { setHomeCategorySelected, setRecentlyResearch } from "@/foundation/storage/profile";
import type { LoginTokens } from "@/foundation/storage/session";
import { hideLoading } from "@/kit/feedback/loading";
import { goToMain, isBlocked } from "@/kit/navigation/navigation";
import { translator } from "@/locales/translator";
import type { LoginResponse } from "@/services/api/auth/signInOperations";
import { ApiError } from "@/services/http/ApiError";
import { connectSocket } from "@/services/socket/socketClient";
import { clearFeatures } from "./clearSession";
import { runPendingLoginAction } from "./pendingLoginAction";

export function enterApp(uid: string | undefined): void {
  appStore.dispatch(loginSuccess({ uid }));
  if (isBlocked()) return;
  goToMain();
  runPendingLoginAction();
}

/** For every kind of sign-in. */
export async function openSession(answer: LoginTokens, options?: SessionOptions): Promise<void> {
  try {
    await beginSession(answer, options);
  } catch (error) {
    // The database's own words, such as "QuotaExceededError", would appear in the form.
    throw new Error(translator.t("error_app_session_not_stored"), { cause: error });
  }
  // Again, because the former user's screens may have stored something, such as a draft, while closing after the
  // sign-out.
  clearFeatures();
  // The sign-out has deleted the stored device id, but the service has bound this session to the one in memory.
  storeDeviceId(platformInfo.deviceId);
  setRecentlyResearch([]);
  setHomeCategorySelected();
  connectSocket();
}

/** Stores the session and opens the main screen, unless another device has to approve it first. */
export async function finishSignIn(response: LoginResponse): Promise<void> {
  const isPending = Boolean(response.has_pending_login_request);
  const uid = (isPending && response.login_request?.user_id) || response.uid;
  if (!response.token || !uid) throw new ApiError(translator.t("error_app_service_failed"));

  await openSession(response, { awaitedLoginRequest: isPending ? uid : undefined });
  hideLoading();
  if (!isPending) enterApp(uid);
}
