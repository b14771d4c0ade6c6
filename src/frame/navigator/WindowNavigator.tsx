import { BaseNavigationContainer, type InitialState, type NavigationState } from "@react-navigation/core";
import { ModalHost } from "@/kit/modals/ModalHost";
import { navigationRef } from "@/kit/navigation/navigation";
import type { RouteName } from "@/kit/navigation/RouteName";
import type { ScreenComponents } from "@/kit/ViewContribution";
import { Stack } from "./Stack";

interface WindowNavigatorProperties {
  screens: ScreenComponents;
  first: RouteName;
  initialState?: InitialState;
  onStateChange?(state: NavigationState | undefined): void;
}

/** A route that this window does not hold, or a step back from its first, is no fault. */
const ignore = () => undefined;

/** The screens of a window and the modals above them, bound to the navigation service. */
export function WindowNavigator({ screens, first, ...container }: WindowNavigatorProperties) {
  return (
    <BaseNavigationContainer ref={navigationRef} onUnhandledAction={ignore} {...container}>
      <Stack screens={screens} first={first} />
      <ModalHost />
    </BaseNavigationContainer>
  );
}
