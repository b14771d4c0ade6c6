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

/** Time for a healthy service to answer, so that the login does not flash up before a notice. */
const PATIENCE_MILLISECONDS = 300;

/** Maintenance and a refused version take the window over by themselves, told by HTTP or by the socket. */
const isOnSplash = () => getCurrentRoutes().at(-1)?.name === RouteName.DESKTOP_SPLASH_SCREEN;

/** Without an answer, `hear` gets an empty record. */
function askService(hear: (general: General) => void): void {
  const sessionNumber = getSessionNumber();
  // A sign-in that is quicker than the answer voids it.
  const onFailure = () => (getSessionNumber() === sessionNumber ? hear({}) : askService(hear));
  const request = { device_id: getClientDeviceId(), device_name: getDeviceName() };
  appStore.dispatch(FETCH_GENERAL({ request, callback: { onSuccess: hear, onFailure } }));
}

function checkVersion({ required_update: isRequired, required_update_message: message, ...general }: General): void {
  const version = Number(general.version) || 0;
  setAppLastVersion(version);
  if (version <= getAppBuildNumber() || (!isRequired && version === getSkipVersion())) return;
  // An update that can wait does not take away the screen on which the user has begun.
  if (isRequired || isOnSplash()) goToRequiredUpdate(message, isRequired, version);
  else if (!isBlocked()) modalManager.open(ModalName.UPDATE_APP_VERSION_MODAL, { version, message });
}

/** A signed-in user waits for nothing, and nobody waits long. The service's word is heeded whenever it arrives. */
export function runStartChecks(): void {
  modalManager.close(ModalName.SPLASH_NETWORK_ERROR);
  resetSessionGlobals();
  setStoredAppVersion(getAppBuildNumber());

  // The splash stays until the login can be drawn: an empty window between the two would flash.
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
