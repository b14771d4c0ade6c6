import { appStore, rootReducer } from "@/foundation/state/appStore";
import { modalManager } from "@/kit/modals/modalManager";
import type { ScreenComponents } from "@/kit/ViewContribution";
import type { Feature } from "@/services/Feature";
import { featureClearingPort } from "@/services/session/clearSession";
import { onRegistered, registerListener } from "@/services/socket/socketEvents";
import { featuresPort } from "./main/featuresPort";

/** Adds the features' slices, modals and handlers to this window, and returns their screens. */
export function installFeatures(features: readonly Feature[]): ScreenComponents {
  for (const slice of features.flatMap((feature) => feature.slices ?? [])) rootReducer.inject(slice);
  // An injected slice is only in the state after the next action.
  appStore.dispatch({ type: "frame/slicesInjected" });

  featuresPort.fill(features);
  modalManager.setup(Object.assign({}, ...features.map((feature) => feature.modals)));
  featureClearingPort.fill(features.flatMap((feature) => feature.clear ?? []));
  for (const { install, socketEvents, afterRegister } of features) {
    install?.();
    if (socketEvents) registerListener(socketEvents);
    if (afterRegister) onRegistered(afterRegister);
  }
  return Object.assign({}, ...features.map((feature) => feature.screens));
}
