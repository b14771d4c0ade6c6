import { getSessionNumber } from "@/database/session/sessionNumber";
import { getAppBuildNumber, getClientDeviceId, getDeviceName } from "@/foundation/clientIdentity";
import { logFailure } from "@/foundation/logFailure";
import { resetSessionGlobals } from "@/foundation/sessionGlobals";
import { appStore } from "@/foundation/state/appStore";
import { hasToken } from "@/foundation/storage/session";
import { getSkipVersion, setAppLastVersion, setStoredAppVersion } from "@/foundation/storage/versions";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { getCurrentRoutes, goToRequiredUpdate, isBlocked } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import type { General } from "@/services/api/SocialService";
import { FETCH_GENERAL } from "@/services/session/actions";
import { handleRefusedSession } from "@/services/session/logout";
import { preloadLoginScreen } from "@/signIn";
import { goToFirstScreen } from "./goToFirstScreen";

/** Enough for a quick answer, so that the login is not shown for a moment before a notice. */
const PATIENCE_MILLISECONDS = 300;

/** False if another screen was opened meanwhile, for example the one about maintenance. */
const isOnSplash = () => getCurrentRoutes().at(-1)?.name === RouteName.DESKTOP_SPLASH_SCREEN;

/** After a failure, calls `hear` with an empty record. */
function askService(hear: (general: General) => void): void {
  const sessionNumber = getSessionNumber();
  // If the user has signed in meanwhile, the answer does not apply, and is requested again.
  const onFailure = () => (getSessionNumber() === sessionNumber ? hear({}) : askService(hear));
  const request = { device_id: getClientDeviceId(), device_name: getDeviceName() };
  appStore.dispatch(FETCH_GENERAL({ request, callback: { onSuccess: hear, onFailure } }));
}

function checkVersion({ required_update: isRequired, required_update_message: message, ...general }: General): void {
  const version = Number(general.version) || 0;
  setAppLastVersion(version);
  if (version <= getAppBuildNumber() || (!isRequired && version === getSkipVersion())) return;
  // An optional update is not shown if the user has already left the splash screen.
  if (isRequired || isOnSplash()) goToRequiredUpdate(message, isRequired, version);
  else if (!isBlocked()) modalManager.open(ModalName.UPDATE_APP_VERSION_MODAL, { version, message });
}

/** Signed-in users do not wait for the checks, others only for a moment. A late answer is still applied. */
export function runStartChecks(): void {
  modalManager.close(ModalName.SPLASH_NETWORK_ERROR);
  resetSessionGlobals();
  setStoredAppVersion(getAppBuildNumber());

  // The splash is shown until the code of the login is loaded, because an empty window in between would flash.
  const codeLoaded = hasToken()
    ? undefined
    : preloadLoginScreen().catch((error) => logFailure("preloadLoginScreen", error));
  async function leaveSplash(): Promise<void> {
    await codeLoaded;
    if (isOnSplash()) goToFirstScreen();
  }
  if (hasToken()) void leaveSplash();
  else setTimeout(leaveSplash, PATIENCE_MILLISECONDS);

  askService((general) => {
    if (general.token_expired && hasToken()) return handleRefusedSession();
    checkVersion(general);
    void leaveSplash();
  });
}
