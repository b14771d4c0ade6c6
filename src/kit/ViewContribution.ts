import type { ComponentType } from "react";
import type { ModalComponents } from "./modals/modalManager";
import type { RouteName, ShownScreen } from "./navigation/RouteName";

export type ScreenComponents = { [Name in RouteName]?: ComponentType<ShownScreen<Name>> };

/** What a feature adds to the window. Each component is made with `onDemand`. */
export interface ViewContribution {
  screens?: ScreenComponents;
  modals?: ModalComponents;
}
