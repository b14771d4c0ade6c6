/** Lets a feature require a sign-in and continue afterwards. */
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

/**
 * Without `resumeAfterLogin`, the user only returns to the same screen after the sign-in, and the action is not run.
 */
export function requireLoginAndRun(action: () => void, resumeAfterLogin = false): void {
  if (hasToken()) {
    action();
    return;
  }
  clearPendingLoginAction();
  pending = { action, route: getResumeRouteName(), resumeAfterLogin };
  navigate(RouteName.LOGIN);
}

/** Call it right after the navigation to the main screen. */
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
    // Delayed, because the present navigation still closes all modals, including one that the action opens.
    queueMicrotask(action);
  });
}
