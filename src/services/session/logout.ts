import { markSessionEnding } from "@/database/session/session";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { attempt } from "@/foundation/attempt";
import { closing$, heldSavesDone, heldWorkDone, isClosing, storeBeforeClosing } from "@/foundation/closing";
import { delay } from "@/foundation/delay";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { logFailure } from "@/foundation/logFailure";
import { appStore, readState } from "@/foundation/state/appStore";
import { logoutSuccess, selectLoadingLogin } from "@/foundation/state/authSlice";
import { getToken } from "@/foundation/storage/session";
import { hideLoading, showLoading } from "@/kit/feedback/loading";
import { showErrorToast } from "@/kit/feedback/toasts";
import { goToLogin, isBlocked } from "@/kit/navigation/navigation";
import { translator } from "@/locales/translator";
import { signInOperations } from "@/services/api/auth/signInOperations";
import { wasSessionRefused } from "@/services/http/renewToken";
import { logoutSocket } from "@/services/socket/socketClient";
import { timeouts } from "@/services/timeouts";
import { LOGOUT, type LogoutOptions } from "./actions";
import { clearSession } from "./clearSession";
import { clearPendingLoginAction } from "./pendingLoginAction";

/** In milliseconds. A closing window gives the service no more time to confirm. */
const PATIENCE_AT_CLOSE = 2000;

let runningLogout: Promise<void> | undefined;

export const whenLogoutHasEnded = async (): Promise<void> => runningLogout;

async function tellService(): Promise<void> {
  let stopListening = () => {};
  const closing = new Promise<void>((resolve) => {
    stopListening = closing$.subscribe(resolve);
    if (isClosing()) resolve();
  });
  const answered = signInOperations.logout().catch((error) => logFailure("handleLogout", error));
  await Promise.race([answered, delay(timeouts.logout), closing.then(() => delay(PATIENCE_AT_CLOSE))]);
  stopListening();
}

async function logOut({ ignoreNavigateLogin }: LogoutOptions): Promise<void> {
  showLoading();
  // Not awaited: the database finishes it before the erasure, which begins later.
  void attempt("markSessionEnding", markSessionEnding);
  clearPendingLoginAction();
  logoutSocket();
  if (getToken() && !wasSessionRefused(getSessionNumber())) {
    // What is under way must arrive now, because it is erased afterwards.
    await Promise.race([heldSavesDone().then(heldWorkDone), delay(timeouts.logout)]);
    await tellService();
  }
  await clearSession();

  // Again, because answers may have updated the slices while the service was awaited.
  appStore.dispatch(LOGOUT());
  appStore.dispatch(logoutSuccess());
  if (!ignoreNavigateLogin && !isBlocked()) goToLogin();
  // A sign-in may be waiting for the end of this sign-out, and still needs the overlay.
  if (!readState(selectLoadingLogin)) hideLoading();
}

export function handleLogout(options: LogoutOptions = {}): void {
  if (options.isCleared) return;
  runningLogout ??= storeBeforeClosing(logOut(options)).finally(() => {
    runningLogout = undefined;
  });
}

export function handleRefusedSession(): void {
  if (runningLogout) return;
  showErrorToast(translator.t("msg_token_expired_please_login_again"));
  appStore.dispatch(LOGOUT());
}

/**
 * Only for the main window: if a sticky window erased the session, the main screen would stay open without one. Not
 * done in a screen, because the refusal is reported once and may come before the screen is mounted.
 */
export const watchSessionRefusal = (): (() => void) => eventBus.on(AppEvent.ACTION_LOGOUT, handleRefusedSession);
