/*
 * Connects the stack of screens to state that outlives the component. The routes are read from
 * `sessionGlobals` at mount and written back after each change, so a new mount can continue where
 * the former one ended. The same callback reports on the top route and closes the modals if the
 * session asks for it.
 */
import { useEffect, useState } from "react";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { sessionGlobals } from "@/foundation/sessionGlobals";
import { modalManager } from "@/kit/modals/modalManager";
import { mirrorHistory } from "@/kit/navigation/mirrorHistory";
import { AUTH_ROUTES, RouteName } from "@/kit/navigation/RouteName";
import type { StackRoute } from "@/kit/navigation/routeStack";
import type { ScreenComponents } from "@/kit/ViewContribution";
import { WindowNavigator } from "./WindowNavigator";

/** The former routes, when the navigator is mounted again, for example after a failure. */
function restoreRoutes(): StackRoute[] | undefined {
  const saved = sessionGlobals.navigationState ?? [];
  // Auth routes are dropped, so that a remount does not lead back to them.
  const routes = saved.filter((route) => !AUTH_ROUTES.some((name) => name === route.name));
  // Old keys are left behind. With no routes left, undefined makes the stack start with `first`.
  return routes.length > 0 ? routes.map(({ name, params }) => ({ name, params })) : undefined;
}

/** Stores the new state, and closes all modals. */
export function followState(routes: readonly StackRoute[]): void {
  sessionGlobals.navigationState = routes;
  eventBus.emit(AppEvent.TOGGLE_CHANGE_LANGUAGE, routes.at(-1)?.name !== RouteName.WEB_LANGUAGE_SETTING_SCREEN);
  if (!sessionGlobals.needCloseModal) return;
  modalManager.closeAll();
  eventBus.emit(AppEvent.CLOSE_MODAL);
}

export function RootNavigator({ screens }: { screens: ScreenComponents }) {
  // Passed uncalled, so that the saved routes are read at mount and not at each redraw.
  const [initialRoutes] = useState(restoreRoutes);
  useEffect(mirrorHistory, []);
  return (
    <WindowNavigator
      screens={screens}
      first={RouteName.DESKTOP_SPLASH_SCREEN}
      initialRoutes={initialRoutes}
      onStateChange={followState}
    />
  );
}
