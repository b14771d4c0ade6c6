/** The screens that are open in this window, one upon the other. */
import { createContext, useContext } from "react";
import { create } from "zustand";
import { generateUuid } from "@/foundation/generateUuid";

/** A route that is given with its `key` stays mounted through a reset. */
export interface StackRoute {
  name: string;
  key?: string;
  params?: object;
}

export interface OpenRoute extends StackRoute {
  key: string;
}

interface RouteStack {
  /** The routes that this window registers. */
  names: readonly string[];
  /** Lowest first. None are open until the navigator is mounted. */
  routes: readonly OpenRoute[];
}

const UNMOUNTED: RouteStack = { names: [], routes: [] };

export const useRouteStack = create<RouteStack>(() => UNMOUNTED);

/** Replaces the open routes, unless this window does not register one of the new ones. */
export function setRoutes(routes: readonly StackRoute[]): void {
  const { names } = useRouteStack.getState();
  if (routes.length === 0 || routes.some(({ name }) => !names.includes(name))) return;
  // An unchanged route stays the same object, and its screen is not redrawn.
  const withKey = (route: StackRoute) => (route.key ? (route as OpenRoute) : { ...route, key: generateUuid() });
  useRouteStack.setState({ routes: routes.map(withKey) });
}

/** Returns the function that removes the stack again. */
export function mountRoutes(names: readonly string[], first: readonly StackRoute[]): () => void {
  useRouteStack.setState({ names });
  setRoutes(first);
  return () => useRouteStack.setState(UNMOUNTED);
}

/** The position of the surrounding screen in the stack. The default is for modals, which are in no stack. */
export const StackPlace = createContext({ isTop: true, isFirst: false });

/** Whether no other screen covers this one. */
export const useIsFocused = (): boolean => useContext(StackPlace).isTop;
