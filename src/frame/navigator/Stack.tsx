import { type ComponentType, useEffect, useLayoutEffect, useMemo, useRef, useState } from "react";
import { ScreenBoundary } from "@/frame/failure/ScreenBoundary";
import { navigationRef } from "@/kit/navigation/navigation";
import type { RouteName } from "@/kit/navigation/RouteName";
import { mountRoutes, type OpenRoute, StackPlace, type StackRoute, useRouteStack } from "@/kit/navigation/routeStack";
import { styled } from "@/kit/theme/styled";
import type { ScreenComponents } from "@/kit/ViewContribution";

// A covered screen keeps its layout, because its lists would otherwise lose their scroll position.
const Sheet = styled.div<{ $isCovered: boolean }>(({ $isCovered }) => ({
  position: "absolute",
  inset: 0,
  display: "flex",
  flexDirection: "column",
  isolation: "isolate",
  visibility: $isCovered ? "hidden" : undefined,
}));

interface StackedScreenProperties {
  component: ComponentType<{ route: OpenRoute }>;
  route: OpenRoute;
  isTop: boolean;
  isFirst: boolean;
}

function StackedScreen({ component: Screen, route, isTop, isFirst }: StackedScreenProperties) {
  // Remembered, because hiding the screen removes the focus. It is restored when the screen is shown again.
  const lastFocused = useRef<HTMLElement>(null);
  useLayoutEffect(() => {
    if (isTop && document.activeElement === document.body) lastFocused.current?.focus({ preventScroll: true });
  }, [isTop]);

  const place = useMemo(() => ({ isTop, isFirst }), [isTop, isFirst]);
  // Memoised, so that screens that open or close above do not redraw this one.
  const screen = useMemo(() => <Screen route={route} />, [Screen, route]);
  return (
    <Sheet
      $isCovered={!isTop}
      onFocus={({ target }) => {
        lastFocused.current = target;
      }}
    >
      <ScreenBoundary>
        <StackPlace value={place}>{screen}</StackPlace>
      </ScreenBoundary>
    </Sheet>
  );
}

export interface StackProperties {
  screens: ScreenComponents;
  first: RouteName;
  /** Replaces `first`. */
  initialRoutes?: readonly StackRoute[];
  /** Called after the new screens were drawn. */
  onStateChange?(routes: readonly StackRoute[]): void;
}

export function Stack({ screens, first, initialRoutes, onStateChange }: StackProperties) {
  const [start] = useState({ names: Object.keys(screens), routes: initialRoutes ?? [{ name: first }] });
  useLayoutEffect(() => mountRoutes(start.names, start.routes), [start]);

  const routes = useRouteStack((stack) => stack.routes);
  useEffect(() => {
    if (routes.length === 0) return;
    navigationRef.emit("state");
    onStateChange?.(routes);
  }, [routes, onStateChange]);

  return routes.map((route, index) => (
    <StackedScreen
      key={route.key}
      component={screens[route.name as RouteName] as StackedScreenProperties["component"]}
      route={route}
      isTop={index === routes.length - 1}
      isFirst={index === 0}
    />
  ));
}
