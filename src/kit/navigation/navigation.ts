/**
 * Moves between the screens of this window, from any code. Nothing happens before the navigator is ready, nor for a
 * route that this window does not register.
 */
import { EventEmitter } from "@/foundation/events/EventEmitter";
import { hideLoading } from "@/kit/feedback/loading";
import { type ParametersOfRoute, RouteName } from "./RouteName";
import { type OpenRoute, type StackRoute, setRoutes, useRouteStack } from "./routeStack";

/** What the service says of its own maintenance. */
export interface Maintenance {
  title?: string;
  sub_title?: string;
  time_title?: string;
  time?: string;
}

declare module "./RouteName" {
  interface RouteParameters {
    [RouteName.CHAT]: ChatRouteParameters;
    [RouteName.SYSTEM_MAINTENANCE]: { maintenance?: Maintenance };
    [RouteName.SYSTEM_REQUIRED_UPDATE]: { message: string; isRequired: boolean; version?: number };
  }
}

/** The chat adds what else it can be opened with, by `declare module`. */
export interface ChatRouteParameters {
  groupId: string;
}

/** The routes of the stack, lowest first. */
export const getCurrentRoutes = (): readonly OpenRoute[] => useRouteStack.getState().routes;

const notices = new EventEmitter<{ state: undefined }>();

/** The navigator of this window. It emits "state" once the screens that were navigated to have been drawn. */
export const navigationRef = {
  isReady: (): boolean => getCurrentRoutes().length > 0,
  addListener: (name: "state", listener: () => void) => notices.on(name, listener),
  emit: (name: "state") => notices.emit(name),
};

/** Whether this window registers the screen. Ask before a flow that would otherwise get stuck half way. */
export const hasScreen = (name: RouteName): boolean => useRouteStack.getState().names.includes(name);

/** Returns to the open screen of that name, or opens one. */
export function navigate<Name extends RouteName>(name: Name, params?: ParametersOfRoute<Name>): void {
  const routes = getCurrentRoutes();
  const open = routes.findLast((route) => route.name === name);
  setRoutes([...(open ? routes.slice(0, routes.indexOf(open)) : routes), { name, params, key: open?.key }]);
}

/** Opens a new screen, even when one of that name is open. */
export const push = <Name extends RouteName>(name: Name, params?: ParametersOfRoute<Name>): void =>
  setRoutes([...getCurrentRoutes(), { name, params }]);

export const replace = <Name extends RouteName>(name: Name, params?: ParametersOfRoute<Name>): void =>
  setRoutes([...getCurrentRoutes().slice(0, -1), { name, params }]);

/** Lays the given parameters over those of the top route. */
export function setParams(params: object): void {
  const top = getCurrentRoutes().at(-1);
  if (top) setRoutes([...getCurrentRoutes().slice(0, -1), { ...top, params: { ...top.params, ...params } }]);
}

export const canGoBack = (): boolean => getCurrentRoutes().length > 1;

export const goBack = (): void => setRoutes(getCurrentRoutes().slice(0, -1));

export function popToTop(): void {
  if (canGoBack()) setRoutes(getCurrentRoutes().slice(0, 1));
}

export const reset: (routes: readonly StackRoute[]) => void = setRoutes;

/** Removes all other screens, since going back from the sign-in would show a screen without a session. */
export function goToLogin(): void {
  const [first, ...others] = getCurrentRoutes();
  if (first?.name !== RouteName.LOGIN || others.length > 0) reset([{ name: RouteName.LOGIN }]);
}

/** Replaces all screens, since a registration or a recovery leaves its own on top of the sign-in. */
export const goToMain = (): void => reset([{ name: RouteName.MAIN }]);

export const goToChat = (groupId: string): void => replace(RouteName.CHAT, { groupId });

/** Whether a notice of maintenance or an update fills the window. A sign-in that ends meanwhile must not replace it. */
export function isBlocked(): boolean {
  const name = getCurrentRoutes()[0]?.name;
  return name === RouteName.SYSTEM_MAINTENANCE || name === RouteName.SYSTEM_REQUIRED_UPDATE;
}

function blockWith<Name extends RouteName>(name: Name, params: ParametersOfRoute<Name>): void {
  reset([{ name, params }]);
  hideLoading();
}

export const goToMaintenance = (maintenance?: Maintenance): void =>
  blockWith(RouteName.SYSTEM_MAINTENANCE, { maintenance });

/** An update that can be skipped does not replace another such notice, because "Skip" would also skip that one. */
export function goToRequiredUpdate(message = "", isRequired = false, version?: number): void {
  if (isRequired || !isBlocked()) blockWith(RouteName.SYSTEM_REQUIRED_UPDATE, { message, isRequired, version });
}
