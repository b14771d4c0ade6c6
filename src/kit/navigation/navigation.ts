/**
 * Moves between the screens of this window, from any code. Nothing happens before the navigator is ready, nor for a
 * route that this window does not register.
 */
import { CommonActions, createNavigationContainerRef, type ParamListBase, StackActions } from "@react-navigation/core";
import { hideLoading } from "@/kit/feedback/loading";
import { type ParametersOfRoute, RouteName } from "./RouteName";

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

/** A route that is given with its `key` stays mounted through a reset. */
export interface StackRoute {
  name: string;
  key?: string;
  params?: object;
}

export const navigationRef = createNavigationContainerRef<ParamListBase>();

function act(action: { type: string; payload?: object }): void {
  if (navigationRef.isReady()) navigationRef.dispatch(action);
}

/** The routes of the stack, lowest first. */
export const getCurrentRoutes = (): readonly StackRoute[] =>
  (navigationRef.isReady() && navigationRef.getRootState()?.routes) || [];

/** For a flow that must not begin unless it can be followed to its end. */
export const hasScreen = (name: RouteName): boolean =>
  navigationRef.isReady() && (navigationRef.getRootState()?.routeNames.includes(name) ?? false);

/** Returns to the open screen of that name, or opens one. */
export const navigate = <Name extends RouteName>(name: Name, params?: ParametersOfRoute<Name>): void =>
  act({ type: "NAVIGATE", payload: { name, params, pop: true } });

/** Opens a new screen, even when one of that name is open. */
export const push = <Name extends RouteName>(name: Name, params?: ParametersOfRoute<Name>): void =>
  act(StackActions.push(name, params));

export const replace = <Name extends RouteName>(name: Name, params?: ParametersOfRoute<Name>): void =>
  act(StackActions.replace(name, params));

/** Lays the given parameters over those of the top route. */
export const setParams = (params: object): void => act(CommonActions.setParams(params));

export const canGoBack = (): boolean => getCurrentRoutes().length > 1;

export const goBack = (): void => act(CommonActions.goBack());

export const popToTop = (): void => act(StackActions.popToTop());

export const reset = (routes: readonly StackRoute[]): void =>
  act(CommonActions.reset({ index: routes.length - 1, routes: [...routes] }));

/** Leaves nothing beneath the sign-in, where a step back would show a screen without a session. */
export function goToLogin(): void {
  const [first, ...others] = getCurrentRoutes();
  if (first?.name !== RouteName.LOGIN || others.length > 0) reset([{ name: RouteName.LOGIN }]);
}

/** Also after a registration or a recovery, whose screens lie on top of the sign-in. */
export const goToMain = (): void => reset([{ name: RouteName.MAIN }]);

export const goToChat = (groupId: string): void => replace(RouteName.CHAT, { groupId });

/** Maintenance or an update has taken the window. What ends meanwhile, such as a sign-in, must not lead away from it. */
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

/** An update that can be skipped replaces no other notice: its button would be a way around that one. */
export function goToRequiredUpdate(message = "", isRequired = false, version?: number): void {
  if (isRequired || !isBlocked()) blockWith(RouteName.SYSTEM_REQUIRED_UPDATE, { message, isRequired, version });
}
