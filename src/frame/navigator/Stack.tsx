import { createNavigatorFactory, StackRouter, useNavigationBuilder } from "@react-navigation/core";
import { type ComponentType, type ReactNode, useLayoutEffect, useRef } from "react";
import { ScreenBoundary } from "@/frame/failure/ScreenBoundary";
import type { RouteName } from "@/kit/navigation/RouteName";
import { styled } from "@/kit/theme/styled";
import type { ScreenComponents } from "@/kit/ViewContribution";

interface NavigatorProperties {
  initialRouteName: RouteName;
  children: ReactNode;
}

// A covered screen keeps its layout: without one, its lists would lose the reader's place.
const Sheet = styled.div<{ $isCovered: boolean }>(({ $isCovered }) => ({
  position: "absolute",
  inset: 0,
  display: "flex",
  flexDirection: "column",
  isolation: "isolate",
  visibility: $isCovered ? "hidden" : undefined,
}));

/** Hiding takes the focus away. It is given back, so that the keyboard goes on where it was. */
function StackedScreen({ isCovered, children }: { isCovered: boolean; children: ReactNode }) {
  const lastFocused = useRef<HTMLElement>(null);
  useLayoutEffect(() => {
    if (!isCovered && document.activeElement === document.body) lastFocused.current?.focus({ preventScroll: true });
  }, [isCovered]);
  return (
    <Sheet
      $isCovered={isCovered}
      onFocus={({ target }) => {
        lastFocused.current = target;
      }}
    >
      <ScreenBoundary>{children}</ScreenBoundary>
    </Sheet>
  );
}

function StackView(properties: NavigatorProperties) {
  const { state, descriptors, render } = useNavigationBuilder(StackRouter, properties);
  return render(
    state.routes.map(({ key }, index) => (
      <StackedScreen key={key} isCovered={index !== state.index}>
        {descriptors[key]?.render()}
      </StackedScreen>
    )),
  );
}

const {
  Navigator,
  Screen,
}: {
  Navigator: ComponentType<NavigatorProperties>;
  Screen: ComponentType<{ name: string; component: ScreenComponents[RouteName] }>;
} = createNavigatorFactory(StackView)();

export function Stack({ screens, first }: { screens: ScreenComponents; first: RouteName }) {
  return (
    <Navigator initialRouteName={first}>
      {Object.entries(screens).map(([name, component]) => (
        <Screen key={name} name={name} component={component} />
      ))}
    </Navigator>
  );
}
