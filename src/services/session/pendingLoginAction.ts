/** Lets a feature ask for a sign-in, and brings the user back to it afterwards. */
import { hasToken } from "@/foundation/storage/session";
import { getCurrentRoutes, navigate, navigationRef } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";

interface PendingLoginAction {
  action(): void;
  route: RouteName | undefined;
  resumeAfterLogin: boolean;
  removeStateListener?(): void;
}

const MAIN_TABS = [
  RouteName.CHAT_TAB_SCREEN,
  RouteName.FRIEND_SEARCH_SCREEN,
  RouteName.CAGENDAR_TAB_SCREEN,
  RouteName.MAP_NEAR_BY_SCREEN,
  RouteName.MORE_SCREEN,
];

let pending: PendingLoginAction | undefined;

function getResumeRouteName(): RouteName | undefined {
  const top = getCurrentRoutes().at(-1)?.name;
  const route = Object.values(RouteName).find((name) => name === top);
  return route && MAIN_TABS.includes(route) ? RouteName.MAIN : route;
}

export function clearPendingLoginAction(): void {
  pending?.removeStateListener?.();
  pending = undefined;
}

/** Without `resumeAfterLogin` the user only returns to where they were, and the action is forgotten. */
export function requireLoginAndRun(action: () => void, resumeAfterLogin = false): void {
  if (hasToken()) {
    action();
    return;
  }
  clearPendingLoginAction();
  pending = { action, route: getResumeRouteName(), resumeAfterLogin };
  navigate(RouteName.LOGIN);
}

/** Called right after the main screen has been asked for. */
export function runPendingLoginAction(): void {
  if (!pending?.route || !navigationRef.isReady()) return;
  const { action, route, resumeAfterLogin } = pending;
  if (route !== RouteName.MAIN) navigate(route, {});
  if (!resumeAfterLogin) {
    clearPendingLoginAction();
    return;
  }

  pending.removeStateListener?.();
  pending.removeStateListener = navigationRef.addListener("state", () => {
    if (getResumeRouteName() !== route) return;
    clearPendingLoginAction();
    // This same navigation is about to close every modal, also one that the action would open now.
    queueMicrotask(action);
  });
}
